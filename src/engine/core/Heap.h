#pragma once

#include <cstddef>
#include <utility>
#include <vector>

namespace Engine
{

// What a heap can hold: it knows its place there, and how it compares with others. Greater means nearer to the top.
template<class T> class IHeapItem
{
public:
    int HeapIndex = 0; // kept by the heap

    virtual int CompareTo(const T& other) const = 0; // below 0 when it is less, above 0 when it is greater

protected:
    ~IHeapItem() = default;
};

// Always knows the greatest of its items, and of equal ones the first. It has room for as many as it was made for; whoever adds
// more, or takes one out of an empty heap, gets std::out_of_range. The items belong to somebody else.
template<class T> class Heap
{
public:
    explicit Heap(int maxHeapSize) : items(size_t(maxHeapSize)) {}

    int Count() const { return currentItemCount; }

    void Add(T* item)
    {
        items.at(size_t(currentItemCount)) = item;
        item->HeapIndex = currentItemCount++;
        SortUp(item);
    }

    T* RemoveFirst()
    {
        T* last = items.at(size_t(currentItemCount - 1));
        T* first = std::exchange(items[0], last);
        --currentItemCount;
        last->HeapIndex = 0;
        SortDown(last);
        return first;
    }

    // To be called after something has changed by which the item is compared.
    void UpdateItem(T* item)
    {
        SortUp(item);
        SortDown(item);
    }

    bool Contains(const T* item) const
    {
        return item->HeapIndex >= 0 && item->HeapIndex < currentItemCount && items[size_t(item->HeapIndex)] == item;
    }

private:
    void SortUp(T* item)
    {
        while (item->HeapIndex > 0)
        {
            T* parent = items[size_t(item->HeapIndex - 1) / 2];
            if (item->CompareTo(*parent) <= 0) return;
            Swap(item, parent);
        }
    }

    void SortDown(T* item)
    {
        for (;;)
        {
            int child = item->HeapIndex * 2 + 1;
            if (child >= currentItemCount) return;
            if (child + 1 < currentItemCount && items[size_t(child)]->CompareTo(*items[size_t(child + 1)]) < 0) ++child;
            T* larger = items[size_t(child)];
            if (item->CompareTo(*larger) >= 0) return;
            Swap(item, larger);
        }
    }

    void Swap(T* a, T* b)
    {
        std::swap(items[size_t(a->HeapIndex)], items[size_t(b->HeapIndex)]);
        std::swap(a->HeapIndex, b->HeapIndex);
    }

    std::vector<T*> items; // the greatest first; below the one at i stand those at 2i + 1 and 2i + 2
    int currentItemCount = 0;
};

}
