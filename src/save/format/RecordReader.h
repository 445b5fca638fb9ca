#pragma once

#include "save/format/Fields.h"
#include "save/format/FormatError.h"
#include "save/format/ScaledTime.h"

#include <fmt/format.h>
#include <google/protobuf/io/coded_stream.h>

#include <string_view>
#include <vector>

namespace ThornwakeIsland::Format
{

// The bytes of a graph of records, which may come from anywhere: every length, number, class and depth is checked, and the
// first thing that doesn't fit throws a FormatError.
class RecordReader
{
public:
    explicit RecordReader(std::string_view bytes);

    // A message or a group, entered by its tag, or the whole of the bytes.
    class Scope
    {
        friend class RecordReader;
        google::protobuf::io::CodedInputStream::Limit Outer = 0;
        uint32_t EndTag = 0; // of a group
    };
    Scope Whole();
    Scope Enter(uint32_t tag);

    // The tag of the next field, or 0 at the end of the scope, which is left then.
    uint32_t Next(const Scope& scope)
    {
        uint32_t tag = in.ReadTagWithCutoff(0x3FFF).first; // quick with tags of two bytes
        if (tag && tag != scope.EndTag) return tag;
        Leave(scope, tag);
        return 0;
    }

    uint64_t Varint(uint32_t tag)
    {
        Expect(tag, Wire::Varint);
        uint64_t value = 0;
        if (!in.ReadVarint64(&value)) Fail("a number is cut off");
        return value;
    }
    float Float(uint32_t tag);
    double Double(uint32_t tag);
    std::string_view Bytes(uint32_t tag);
    TimeSpan Span(uint32_t tag);
    DateTime Moment(uint32_t tag);

    // Adds one number, or all of a packed list.
    void Ints(uint32_t tag, List<int>& numbers);

    // A text that is numbered as records are, or the number of one that was read before.
    Text NumberedText(uint32_t tag);

    // Passes over an unknown field, with all that is in it.
    void Skip(uint32_t tag);

    // Each number of the stream stands for a record, a class or a text. What is named by number or by name must belong to
    // the family that is asked for.
    void BindRecord(uint32_t number, Engine::Record* record);
    Engine::Record* Record(uint32_t number, Engine::RecordClass family);
    void BindClass(uint32_t number, std::string_view name, Engine::RecordClass family);
    void CheckClass(uint32_t number, Engine::RecordClass family);

    // Counts records, elements and entries, and fails at too many: a few damaged bytes could ask for a lot of them.
    void CountOne()
    {
        if (++count > MaxCount) Fail("there is too much of everything");
    }

    [[noreturn]] void Fail(std::string_view words) const;

    int Depth = 0;

private:
    static constexpr uint32_t MaxCount = 1'500'000;
    static constexpr size_t MaxSize = 256 << 20;

    struct Numbered
    {
        Engine::Record* Record = nullptr;
        uint16_t Class = 0;
        bool IsReferredTo = false;
        int32_t Text = -1; // its place among the texts
    };

    void Expect(uint32_t tag, Wire form) const
    {
        if ((tag & 7) != uint32_t(form)) Fail("a field has another form");
    }
    std::string_view Ahead(uint32_t tag, std::string_view whenTooLong); // a block that is yet to be read
    void Leave(const Scope& scope, uint32_t tag);
    Numbered& At(uint32_t number);
    ScaledTime Time(uint32_t tag);

    google::protobuf::io::CodedInputStream in;
    uint32_t size;
    uint32_t count = 0;
    Numbered root; // the record with number 0; when a single one is copied there are no others
    std::vector<Numbered> numbered;
    std::vector<Text> texts;
};

// Stands for the number of a record that has none. The root of a graph has 0.
inline constexpr uint32_t NoNumber = ~0u;

// Reads a message of this class into a record, or into a new one with a number.
template<class T, class Root> void ReadClass(RecordReader& in, RecordReader::Scope scope, Root*& record, uint32_t number);

// Visits the fields of one class of a record and reads the one that stands next in the stream.
class FieldReader
{
public:
    FieldReader(RecordReader& in, uint32_t tag) : in(in), tag(tag), next(tag >> 3) {}

    // Reads a whole message: `visit` has to visit all fields, and is called once for each that stands in
    // the stream. Unknown ones are skipped.
    template<class Visit> static void ReadAll(RecordReader& in, RecordReader::Scope scope, Visit visit)
    {
        while (uint32_t tag = in.Next(scope))
        {
            FieldReader field(in, tag);
            visit(field);
            if (!field.HasRead()) in.Skip(tag);
        }
    }

    bool HasRead() const { return next == Done; }

    template<class T> void operator()(uint32_t field, T& member)
    {
        if (IsNext(field)) Read(member);
    }
    template<class T> void Always(uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void When(bool, uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void Named(uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void Messages(uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void FromContent(uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void FromRecipe(uint32_t field, T& member) { (*this)(field, member); }
    template<class T> void Plain(uint32_t field, List<T>& values)
    {
        if (!IsNext(field)) return;
        in.CountOne();
        T& value = values.Add(T());
        ReadAll(in, in.Enter(tag), [&](FieldReader& part) { Stored<T>::Fields(part, value); });
    }
    void Numbered(uint32_t field, List<Text>& texts)
    {
        if (IsNext(field)) texts.Add(in.NumberedText(tag));
    }

    // Key and value of a table.
    template<class E> void Entry(E& entry)
    {
        (*this)(1, entry.Key);
        (*this)(2, entry.Value);
    }

private:
    static constexpr uint32_t Done = ~0u;

    bool IsNext(uint32_t field)
    {
        if (field != next) return false;
        next = Done;
        return true;
    }

    void Read(bool& value) { value = in.Varint(tag) != 0; }
    void Read(int& value) { value = int(in.Varint(tag)); }
    void Read(float& value) { value = in.Float(tag); }
    void Read(double& value) { value = in.Double(tag); }
    void Read(Text& text) { text = Text(in.Bytes(tag)); }
    void Read(TimeSpan& span) { span = in.Span(tag); }
    void Read(DateTime& moment) { moment = in.Moment(tag); }
    template<class E>
        requires std::is_enum_v<E>
    void Read(E& value)
    {
        int member = int(in.Varint(tag));
        if (!IsMember<E>(member)) in.Fail("a value has no meaning");
        value = E(member);
    }

    // Into the record that the member holds already, if any: what isn't stored keeps its value.
    template<class T> void Read(T*& member)
    {
        RootOf<T>* record = ReadReference<RootOf<T>>(member);
        if (!record) return;
        if (!Is<T>(record)) in.Fail("a record of another class stands there");
        member = static_cast<T*>(record);
    }

    void Read(List<int>& numbers) { in.Ints(tag, numbers); }
    template<class T> void Read(List<T>& list)
    {
        in.CountOne();
        T item{};
        Read(item);
        if constexpr (std::is_pointer_v<T>)
            if (!item) in.Fail("an element is missing");
        list.Add(std::move(item));
    }

    template<class K, class V> void Read(Table<K, V>& table)
    {
        in.CountOne();
        typename Table<K, V>::Entry entry{};
        ReadAll(in, in.Enter(tag), [&](FieldReader& part) { part.Entry(entry); });
        if (IsMissing(entry.Key)) in.Fail("an entry has no key");
        if (!table.Add(std::move(entry.Key), std::move(entry.Value))) in.Fail("a key stands twice in a table");
    }
    static bool IsMissing(int) { return false; }
    static bool IsMissing(const void* key) { return !key; }
    static bool IsMissing(const Text& key) { return key.IsAbsent(); }

    // The record that a reference leads to: a new one, or one that was read before. Not inlined, so that a long chain of
    // references needs little stack.
    template<class Root> [[gnu::noinline]] Root* ReadReference(Root* record)
    {
        if (++in.Depth > MaxDepth) in.Fail("references lie too deep");
        uint32_t number = NoNumber;
        uint32_t className = NoNumber;
        auto scope = in.Enter(tag);
        while (uint32_t inner = in.Next(scope))
        {
            switch (inner >> 3)
            {
            case 1: record = static_cast<Root*>(in.Record(uint32_t(in.Varint(inner)), Root::Class)); break;
            case 2:
                number = uint32_t(in.Varint(inner));
                if (record) in.BindRecord(number, record);
                break;
            case 3: in.CheckClass(uint32_t(in.Varint(inner)), Root::Class); break;
            case 4: className = uint32_t(in.Varint(inner)); break;
            case 8: in.BindClass(className, in.Bytes(inner), Root::Class); break;
            case 10: ReadClass<Root>(in, in.Enter(inner), record, number); break;
            default: in.Skip(inner);
            }
        }
        --in.Depth;
        return record;
    }

    RecordReader& in;
    uint32_t tag;
    uint32_t next; // the field's number, or Done
};

template<class T> T* MakeRecord()
{
    if constexpr (requires { Stored<T>::Make(); })
        return Stored<T>::Make();
    else
        return New<T>();
}

// When the field says a kind: reads it, into a record of that kind. Answers whether it did.
template<int First, class... Kinds, class T, class Root>
bool ReadKind(KindsFrom<First, Kinds...>, const T*, RecordReader& in, uint32_t tag, Root*& record, uint32_t number)
{
    uint32_t place = (tag >> 3) - First;
    if (place >= sizeof...(Kinds)) return false;
    auto read = [&]<class Kind>(Kind*)
    {
        if (record && !Is<Kind>(record)) // fields of its base came first
        {
            Kind* made = MakeRecord<Kind>();
            static_cast<T&>(*made) = static_cast<const T&>(*record);
            record = made;
            in.BindRecord(number, record);
        }
        ReadClass<Kind>(in, in.Enter(tag), record, number);
        return true;
    };
    return ((place-- == 0 && read(static_cast<Kinds*>(nullptr))) || ...);
}

// A record is made when its first own field is met, or at the end. Its kind stands before that, so it is of the right class.
template<class T, class Root> void ReadClass(RecordReader& in, RecordReader::Scope scope, Root*& record, uint32_t number)
{
    auto make = [&]
    {
        if (record) return;
        in.CountOne();
        record = MakeRecord<T>();
        in.BindRecord(number, record);
    };
    while (uint32_t tag = in.Next(scope))
    {
        if constexpr (requires { typename Stored<T>::Kinds; })
            if (ReadKind(typename Stored<T>::Kinds(), static_cast<T*>(nullptr), in, tag, record, number)) continue;
        make();
        FieldReader field(in, tag);
        Stored<T>::Fields(field, static_cast<T&>(*record));
        if (!field.HasRead()) in.Skip(tag);
    }
    make();
}

}
