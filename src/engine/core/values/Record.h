#pragma once

#include <concepts>
#include <cstddef>
#include <cstdint>
#include <memory>
#include <utility>
#include <vector>

namespace Engine
{

// Where a class stands among all record classes. They are numbered depth first: what derives from a class has the
// numbers right behind its own, up to Last. So "is a" and "is exactly" are comparisons of integers.
struct RecordClass
{
    uint16_t First = 0;
    uint16_t Last = 0;
};

// Base of all records of the content and of a saved game. Every class below it names its own number:
//     static constexpr Engine::RecordClass Class = …;
// Records are made with New<T>() on a heap, point at each other freely, and go with their heap.
class Record
{
public:
    Record() = default;
    Record(const Record& other) : classNumber(other.classNumber) {}
    Record& operator=(const Record&) { return *this; } // the record keeps its own class

    uint16_t ClassNumber() const { return classNumber; }

    // Two words for whoever writes a graph of records: which writing it was met in, and its number there.
    mutable uint32_t WriteStamp = 0;
    mutable uint32_t WriteNumber = 0;

private:
    friend class RecordHeap;
    uint16_t classNumber = 0;
};

// Is it a T, or something derived from T? Null is nothing.
template<class T> bool Is(const Record* record)
{
    return record && record->ClassNumber() >= T::Class.First && record->ClassNumber() <= T::Class.Last;
}
template<class T> bool IsExactly(const Record* record)
{
    return record && record->ClassNumber() == T::Class.First;
}

// The record as a T, or null when it is none.
template<class T, class R> T* As(R* record)
{
    return Is<T>(record) ? static_cast<T*>(record) : nullptr;
}
template<class T, class R> const T* As(const R* record)
{
    return Is<T>(record) ? static_cast<const T*>(record) : nullptr;
}

// All records of one installation. Nothing is freed singly; everything goes at once, with the heap.
class RecordHeap
{
public:
    RecordHeap() = default;
    RecordHeap(const RecordHeap&) = delete;
    ~RecordHeap() { Clear(); }

    template<std::derived_from<Record> T, class... Args> T* Make(Args&&... args)
    {
        static_assert(alignof(T) <= alignof(Head));
        Head* head = Reserve(sizeof(T)); // before the constructor, which may make further records
        T* record = new (head + 1) T(std::forward<Args>(args)...);
        head->Destroy = [](void* at) { static_cast<T*>(at)->~T(); };
        record->classNumber = T::Class.First;
        ++count;
        return record;
    }

    size_t Count() const { return count; }
    void Clear();

    // The heap on which New makes records: one per thread, so that the save worker never meets the game's.
    static RecordHeap& Current();

    // Null: back to the thread's own. Answers the one before.
    static RecordHeap* SetCurrent(RecordHeap* heap);

private:
    // Stands before each record.
    struct alignas(std::max_align_t) Head
    {
        void (*Destroy)(void*) = nullptr; // null while the constructor runs, and when it threw
        size_t Size = 0;                  // of this head and its record
    };
    struct Block
    {
        std::unique_ptr<Head[]> Heads;
        size_t Size = 0; // in heads
        size_t Used = 0;
    };

    Head* Reserve(size_t recordSize);

    std::vector<Block> blocks;
    size_t count = 0;
};

// A heap for the length of a block, for graphs of which only bytes and plain values leave.
class RecordScope
{
public:
    RecordScope() : before(RecordHeap::SetCurrent(&heap)) {}
    RecordScope(const RecordScope&) = delete;
    ~RecordScope() { RecordHeap::SetCurrent(before); }

    RecordHeap& Heap() { return heap; }

private:
    RecordHeap heap;
    RecordHeap* before;
};

// A record on the current heap.
template<std::derived_from<Record> T, class... Args> T* New(Args&&... args)
{
    return RecordHeap::Current().Make<T>(std::forward<Args>(args)...);
}

}
