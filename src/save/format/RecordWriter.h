#pragma once

#include "save/format/Fields.h"
#include "save/format/FormatError.h"
#include "save/format/ScaledTime.h"

#include <fmt/format.h>

#include <array>
#include <cstring>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace ThornwakeIsland::Format
{

// What the content gives back when a game is loaded, and a save need not hold.
enum class Given : uint8_t
{
    Nothing,
    Object, // what the content says of an object
    Story   // the text of a story
};

// The bytes of one graph of records. Each record is written once, under a number, and named by it wherever it comes again.
// Lengths aren't known before a message ends: one pass at the end puts those in that need more than a byte.
class RecordWriter
{
public:
    // Begins anew and keeps the memory.
    void Start();

    // What was written. It stays until the next Start.
    std::string_view Finish();

    // To be called before anything is written: this record may leave out what the content gives back.
    void LeaveOut(const Engine::Record& record, Given given)
    {
        record.WriteStamp = stamp;
        record.WriteNumber = FirstMark + uint32_t(given);
    }

    void Tag(int field, Wire form)
    {
        MakeRoom();
        uint32_t tag = TagOf(field, form);
        if (tag < 128)
            *at++ = char(tag);
        else // field numbers stay below 2048
        {
            *at++ = char(tag | 128);
            *at++ = char(tag >> 7);
        }
    }

    void Varint(uint64_t value)
    {
        for (; value >= 128; value >>= 7) *at++ = char(value | 128);
        *at++ = char(value);
    }

    template<class T> void Fixed(T value)
    {
        std::memcpy(at, &value, sizeof value);
        at += sizeof value;
    }

    void Bytes(int field, std::string_view bytes);
    void Time(int field, ScaledTime time);

    // A message under a field, in one of its two forms.
    struct Message
    {
        int Field;
        Wire Form;
        size_t Length; // its place among the lengths
    };
    Message Open(int field, Wire form)
    {
        Tag(field, form);
        if (form == Wire::Group) return {field, form, 0};
        Length& length = lengths.emplace_back();
        length.Place = size_t(at - bytes.data());
        length.Added = added;
        *at++ = 0;
        return {field, form, lengths.size() - 1};
    }
    void Close(const Message& message)
    {
        if (message.Form == Wire::Group)
            Tag(message.Field, Wire::GroupEnd);
        else
            SetLength(message.Length);
    }

    // Writes the number of a record that was written before. Answers false for a new one, which has a number from then on,
    // and says what it may leave out.
    bool Refer(const Engine::Record& record, Given& given);

    // For the record from which all others hang: it has number 0.
    void NumberRoot(const Engine::Record& record)
    {
        record.WriteStamp = stamp;
        record.WriteNumber = 0;
    }

    // The class of a record, by name the first time and by number afterwards.
    void NameClass(const Engine::Record& record);

    // As Refer does for records, but for texts that are numbered. Equal ones share a number.
    bool Refer(const std::string& text);

    int Depth = 0;

private:
    static constexpr uint32_t FirstMark = 0xFFFFFFF0; // numbers from here on aren't numbers but marks of LeaveOut
    static constexpr size_t Room = 32;                // for a tag and any number behind it

    struct Length
    {
        size_t Place = 0;
        size_t Added = 0;  // bytes that longer lengths before it will need
        size_t Length = 0; // 0 when it stands there already
    };

    void MakeRoom(size_t room = Room)
    {
        if (size_t(end - at) < room) Grow(room);
    }
    void Grow(size_t room);
    void SetLength(size_t place);

    std::vector<char> bytes;
    char* at = nullptr;
    char* end = nullptr;
    std::vector<Length> lengths;
    size_t added = 0;
    std::vector<char> packed;
    uint32_t stamp = 0;
    uint32_t numbers = 0;
    std::array<uint32_t, Data::ClassLines.size()> classNumbers{};
    std::unordered_map<std::string, uint32_t> textNumbers;
};

// A record's message: its family's root and all that is inside.
template<class T> void WriteRecord(RecordWriter& out, const T& record, Given given = Given::Nothing);

// Visits the fields of one class of a record and writes them.
class FieldWriter
{
public:
    FieldWriter(RecordWriter& out, std::string_view className, Given given) : out(out), className(className), given(given) {}

    void operator()(int field, bool value)
    {
        if (value) Number(field, 1);
    }
    void operator()(int field, int value)
    {
        if (value) Number(field, value);
    }
    void operator()(int field, float value)
    {
        if (value == 0) return;
        out.Tag(field, Wire::Fixed32);
        out.Fixed(value);
    }
    void operator()(int field, double value)
    {
        if (value == 0) return;
        out.Tag(field, Wire::Fixed64);
        out.Fixed(value);
    }
    void operator()(int field, const Text& text)
    {
        if (!text.IsAbsent()) out.Bytes(field, text.View());
    }
    void operator()(int field, DateTime moment) { out.Time(field, ScaledTime::Of(moment)); }
    void operator()(int field, TimeSpan span)
    {
        if (span != TimeSpan()) out.Time(field, ScaledTime::Of(span));
    }
    template<class E>
        requires std::is_enum_v<E>
    void operator()(int field, E value)
    {
        if (value != E()) Always(field, value);
    }
    template<class T> void operator()(int field, const T* record)
    {
        if (record) Reference(field, Wire::Block, *record);
    }
    template<class T> void operator()(int field, const List<T>& list) { Elements(field, Wire::Group, list); }
    template<class K, class V> void operator()(int field, const Table<K, V>& table) { Entries(field, Wire::Group, table); }

    template<class E> void Always(int field, E value)
    {
        if (!IsMember<E>(int(value))) Fail(field, fmt::format("holds {}, which has no meaning", int(value)));
        Number(field, int(value));
    }
    template<class T> void When(bool test, int field, const T& value)
    {
        if (test) (*this)(field, value);
    }
    template<class T> void Named(int field, const T* record)
    {
        if (record) Reference(field, Wire::Block, *record, true);
    }
    template<class K, class V> void Messages(int field, const Table<K, V>& table) { Entries(field, Wire::Block, table); }
    template<class T> void Plain(int field, const List<T>& values)
    {
        for (const T& value : values)
        {
            auto message = out.Open(field, Wire::Group);
            Stored<T>::Fields(*this, const_cast<T&>(value));
            out.Close(message);
        }
    }
    void Numbered(int field, const List<Text>& texts)
    {
        for (const Text& text : texts)
        {
            if (text.IsAbsent()) Fail(field, "holds no text");
            auto wrapper = out.Open(field, Wire::Block);
            if (!out.Refer(text.Value())) out.Bytes(10, text.View());
            out.Close(wrapper);
        }
    }
    template<class T> void FromContent(int field, const T& value) { When(given != Given::Object, field, value); }
    template<class T> void FromRecipe(int field, const T& value) { When(given != Given::Story, field, value); }

    // Key and value of a table.
    template<class E> void Entry(const E& entry)
    {
        EntryPart(1, entry.Key);
        EntryPart(2, entry.Value);
    }

private:
    void Number(int field, int value)
    {
        out.Tag(field, Wire::Varint);
        out.Varint(uint64_t(int64_t(value))); // a negative one takes ten bytes
    }

    template<class T> void Reference(int field, Wire form, const T& record, bool named = false)
    {
        WriteReference<RootOf<T>>(field, form, record, named);
    }

    // Not inlined, so that a chain of references needs little stack.
    template<class Root> [[gnu::noinline]] void WriteReference(int field, Wire form, const Root& record, bool named)
    {
        if (out.Depth >= MaxDepth) Fail(field, "lies too deep");
        ++out.Depth;
        auto wrapper = out.Open(field, form);
        if (Given given; !out.Refer(record, given))
        {
            if (named) out.NameClass(record);
            auto message = out.Open(10, form);
            WriteRecord(out, record, given);
            out.Close(message);
        }
        out.Close(wrapper);
        --out.Depth;
    }

    template<class T> void Elements(int field, Wire form, const List<T>& list)
    {
        for (const T& item : list)
        {
            if constexpr (std::is_pointer_v<T>)
            {
                if (!item) FailAt(field, &item - &list[0], Data::ClassLines[std::remove_pointer_t<T>::Class.First].Name);
                Reference(field, form, *item);
            }
            else if constexpr (std::same_as<T, Text>)
            {
                if (item.IsAbsent()) FailAt(field, &item - &list[0], "text");
                out.Bytes(field, item.View());
            }
            else
                Number(field, item);
        }
    }

    template<class K, class V> void Entries(int field, Wire form, const Table<K, V>& table)
    {
        for (const auto& entry : table)
        {
            auto message = out.Open(field, form);
            Entry(entry);
            out.Close(message);
        }
    }

    // In an entry, numbers are written at zero too, and all records are messages.
    template<class T> void EntryPart(int field, const T& part)
    {
        if constexpr (std::same_as<T, int>)
            Number(field, part);
        else if constexpr (requires { part.Items(); })
            Elements(field, Wire::Block, part);
        else
            (*this)(field, part);
    }

    [[noreturn]] void FailAt(int field, ptrdiff_t place, std::string_view what)
    {
        throw FormatError(fmt::format("{}[{}] is missing (field {} of {})", what, place, field, className));
    }
    [[noreturn]] void Fail(int field, std::string_view words)
    {
        throw FormatError(fmt::format("field {} of {} {}", field, className, words));
    }

    RecordWriter& out;
    std::string_view className;
    Given given;
};

template<class T> void WriteClass(RecordWriter& out, const T& record, Given given);

// The first kind that fits is written under its field, with what it adds to its base inside.
template<int First, class... Kinds, class T> void WriteKind(KindsFrom<First, Kinds...>, RecordWriter& out, const T& record, Given given)
{
    int field = First;
    auto write = [&]<class Kind>(const Kind* kind)
    {
        auto message = out.Open(field, Wire::Block);
        WriteClass(out, *kind, given);
        out.Close(message);
        return true;
    };
    bool isWritten = ((Is<Kinds>(&record) ? write(static_cast<const Kinds*>(&record)) : (++field, false)) || ...);
    if (!isWritten && !IsExactly<T>(&record))
        throw FormatError(
            fmt::format("{} is no kind of {} that can be stored", Data::ClassName(record), Data::ClassLines[T::Class.First].Name));
}

// Visits the fields before they are written and asks memory for the records that they lead to. Waiting for those, one by one,
// would take a third of the time.
struct Fetcher
{
    template<class T> void operator()(int, T* record) const { __builtin_prefetch(record); }
    template<class T> void operator()(int, const List<T*>& list) const
    {
        if (!list.IsEmpty()) __builtin_prefetch(list[0]);
    }
    template<class T> void operator()(int, const T&) const {}
    template<class T> void Named(int, const T* record) const { __builtin_prefetch(record); }
    void Always(int, auto&) const {}
    void When(bool, int, auto&) const {}
    void Messages(int, auto&) const {}
    void Plain(int, auto&) const {}
    void Numbered(int, auto&) const {}
    void FromContent(int, auto&) const {}
    void FromRecipe(int, auto&) const {}
};

template<class T> void WriteClass(RecordWriter& out, const T& record, Given given)
{
    Fetcher fetch;
    Stored<T>::Fields(fetch, const_cast<T&>(record));
    if constexpr (requires { typename Stored<T>::Kinds; }) WriteKind(typename Stored<T>::Kinds(), out, record, given);
    FieldWriter field(out, Data::ClassLines[T::Class.First].Name, given);
    Stored<T>::Fields(field, const_cast<T&>(record)); // the tables serve readers too; a writer changes nothing
}

template<class T> void WriteRecord(RecordWriter& out, const T& record, Given given)
{
    if constexpr (std::same_as<T, Data::Base>)
    {
        try
        {
            WriteClass(out, record, given);
        }
        catch (FormatError& error)
        {
            error.NameAfter(record.Id.Value());
            throw;
        }
    }
    else
        WriteClass(out, record, given);
}

}
