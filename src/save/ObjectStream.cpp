#include "save/ObjectStream.h"

#include "engine/core/Utf8.h"
#include "save/format/FormatError.h"

#include <algorithm>
#include <cstring>
#include <deque>
#include <fmt/format.h>
#include <map>
#include <optional>

namespace ThornwakeIsland::ObjectStream
{

using Format::FormatError;

namespace
{

// Kinds of records, as far as they come up here.
enum Record : uint8_t
{
    Header,
    ClassWithId, // of a class that an earlier record describes
    SystemClassWithTypes = 4,
    ClassWithTypes,
    String,
    Array,
    Reference = 9,
    Null,
    End,
    Library,
    FewNulls,
    ManyNulls,
    ObjectArray = 16,
    StringArray
};

// Kinds of members.
enum Type : uint8_t
{
    Primitive,
    Text,
    Object,
    SystemClass,
    Class,
    ObjectList,
    StringList
};

enum PrimitiveType : uint8_t
{
    Boolean = 1,
    Int32 = 8,
    Single = 11
};

constexpr const char* Program = "ThornwakeIsland";
constexpr const char* Assembly = "ThornwakeIsland, Version=0.0.0.0, Culture=neutral, PublicKeyToken=null";
constexpr int32_t LibraryId = 2;

}

// ---- Writing ----

namespace
{

class Writer
{
public:
    void Byte(int value) { bytes += char(value); }
    void Int(int32_t value) { Raw(value); }
    template<class T> void Raw(T value)
    {
        char raw[sizeof value];
        std::memcpy(raw, &value, sizeof value);
        bytes.append(raw, sizeof value);
    }
    void String(std::string_view text)
    {
        size_t length = text.size();
        for (; length >= 128; length >>= 7) Byte(int(length & 127) | 128);
        Byte(int(length));
        bytes += text;
    }
    void BeginClass(int32_t id, std::string_view name, int32_t members)
    {
        Byte(ClassWithTypes);
        Int(id);
        String(name);
        Int(members);
    }

    std::string bytes;
};

Type TypeOf(const Value& value)
{
    return std::holds_alternative<std::monostate>(value) ? Object : std::holds_alternative<std::string>(value) ? Text : Primitive;
}

}

static void Write(Writer& out, const Value& value, int32_t& lastId)
{
    if (auto* text = std::get_if<std::string>(&value))
    {
        out.Byte(String);
        out.Int(++lastId);
        out.String(*text);
    }
    else if (auto* flag = std::get_if<bool>(&value))
        out.Byte(*flag);
    else if (auto* number = std::get_if<int32_t>(&value))
        out.Int(*number);
    else if (auto* part = std::get_if<float>(&value))
        out.Raw(*part);
    else
        out.Byte(Null);
}

static void Write(Writer& out, const std::string& name, int32_t id, const Entry& entry, int32_t& lastId)
{
    out.BeginClass(id, name, int32_t(entry.size()));
    for (const auto& [member, value] : entry) out.String(member);
    for (const auto& [member, value] : entry) out.Byte(TypeOf(value));
    for (const auto& [member, value] : entry)
        if (TypeOf(value) == Primitive)
            out.Byte(std::holds_alternative<bool>(value) ? Boolean : std::holds_alternative<float>(value) ? Single : Int32);
    out.Int(LibraryId);
    for (const auto& [member, value] : entry) Write(out, value, lastId);
}

std::string Write(std::string_view rootClass, std::string_view entryClass, const std::vector<Entry>& entries)
{
    constexpr int32_t RootId = 1, ListId = 3, ItemsId = 4;
    std::string root = fmt::format("{}.{}", Program, rootClass), entry = fmt::format("{}.{}", Program, entryClass);
    std::string list = fmt::format("System.Collections.Generic.List`1[[{}, {}]]", entry, Assembly);
    int32_t count = int32_t(entries.size()), lastId = ItemsId + count;

    Writer out;
    out.Byte(Header);
    for (int32_t number : {RootId, -1, 1, 0}) out.Int(number);
    out.Byte(Library);
    out.Int(LibraryId);
    out.String(Assembly);

    out.BeginClass(RootId, root, 1);
    out.String("data");
    out.Byte(Class);
    out.String(list);
    out.Int(LibraryId);
    out.Int(LibraryId);
    out.Byte(Reference);
    out.Int(ListId);

    out.BeginClass(ListId, list, 3);
    for (const char* member : {"_items", "_size", "_version"}) out.String(member);
    for (Type type : {Class, Primitive, Primitive}) out.Byte(type);
    out.String(entry + "[]");
    out.Int(LibraryId);
    out.Byte(Int32);
    out.Byte(Int32);
    out.Int(LibraryId);
    out.Byte(Reference);
    for (int32_t number : {ItemsId, count, 0}) out.Int(number);

    out.Byte(Array);
    out.Int(ItemsId);
    out.Byte(0); // in one row
    out.Int(1);
    out.Int(count);
    out.Byte(Class);
    out.String(entry);
    out.Int(LibraryId);
    for (int32_t i = 1; i <= count; ++i)
    {
        out.Byte(Reference);
        out.Int(ItemsId + i);
    }
    for (int32_t i = 1; i <= count; ++i) Write(out, entry, ItemsId + i, entries[size_t(i) - 1], lastId);
    out.Byte(End);
    return std::move(out.bytes);
}

// ---- Reading ----

namespace
{

struct Id
{
    int32_t Number;
};
using Part = std::variant<std::monostate, bool, int32_t, float, Id>;

struct Member
{
    std::string_view Name;
    Type Kind = Object;
    uint8_t Number = 0; // the kind of number
};
struct Shape
{
    std::string_view Name;
    std::vector<Member> Members;
};

// Whatever has a number of its own: an object, an array or a text.
struct Thing
{
    const Shape* Class = nullptr; // of an object
    std::vector<Part> Parts;
    std::vector<int32_t> Slots; // of an array: what lies in those that aren't empty
    std::optional<std::string_view> Text;
};

// One pass over the bytes fills the table of things. What refers to what is looked up afterwards, in fixed steps.
class Reader
{
public:
    explicit Reader(std::string_view bytes) : rest(bytes)
    {
        if (bytes.size() > MaxSize) Fail("it is too large");
        if (Byte() != Header) Fail("it doesn't begin like one");
        root = {Int()};
        for (int i = 0; i < 3; ++i) Int();
        while (!ended) ReadRecord(0);
    }

    std::vector<Entry> ReadList(std::string_view rootClass, std::string_view entryClass)
    {
        const Thing& list = Find(Get(Find(root, rootClass), "data"), "]]");
        const Thing& items = Find(Get(list, "_items"), {});
        Part size = Get(list, "_size");
        size_t count = std::holds_alternative<int32_t>(size) ? size_t(std::get<int32_t>(size)) : 0;
        std::vector<Entry> entries;
        for (size_t i = 0; i < std::min(count, items.Slots.size()); ++i) entries.push_back(ToEntry(Find(Id{items.Slots[i]}, entryClass)));
        return entries;
    }

private:
    static constexpr size_t MaxSize = 1 << 20;
    static constexpr int MaxRecords = 4096, MaxSlots = 65536, MaxMembers = 16, MaxDepth = 4;

    [[noreturn]] static void Fail(std::string_view why) { throw FormatError(fmt::format("this is no list of objects: {}", why)); }

    // --- Bytes

    std::string_view Take(size_t count)
    {
        if (count > rest.size()) Fail("it is cut off");
        std::string_view taken = rest.substr(0, count);
        rest.remove_prefix(count);
        return taken;
    }
    template<class T> T Raw()
    {
        T value;
        std::memcpy(&value, Take(sizeof value).data(), sizeof value);
        return value;
    }
    uint8_t Byte() { return Raw<uint8_t>(); }
    int32_t Int() { return Raw<int32_t>(); }
    int32_t Count(int32_t most)
    {
        int32_t count = Int();
        if (count < 0 || count > most) Fail("there is too much in it");
        return count;
    }
    std::string_view ReadText()
    {
        size_t length = 0;
        for (int shift = 0; shift < 35; shift += 7)
        {
            uint8_t part = Byte();
            length |= size_t(part & 127) << shift;
            if (part < 128) break;
        }
        std::string_view text = Take(length);
        for (size_t at = 0; at < text.size();)
            if (!Engine::NextLetter(text, at)) Fail("a text isn't UTF-8");
        return text;
    }

    // --- Records

    // Answers what the record gives to a member or a slot; none for records that only stand between those.
    std::optional<Part> ReadRecord(int depth)
    {
        if (depth > MaxDepth || ++records > MaxRecords) Fail("there is too much in it");
        switch (uint8_t kind = Byte())
        {
        case ClassWithId:
        {
            int32_t id = Int();
            auto described = things.find(Int());
            if (described == things.end() || !described->second.Class) Fail("an object has no class");
            return ReadObject(id, *described->second.Class, depth);
        }
        case SystemClassWithTypes:
        case ClassWithTypes:
        {
            int32_t id = Int();
            const Shape& shape = ReadShape();
            if (kind == ClassWithTypes) Int();
            return ReadObject(id, shape, depth);
        }
        case String:
        {
            int32_t id = Int();
            Add(id).Text = ReadText();
            return Id{id};
        }
        case Array:
        case ObjectArray:
        case StringArray: return ReadArray(kind, depth);
        case Reference: return Id{Int()};
        case Null: return Part();
        case Library:
            Int();
            ReadText();
            return std::nullopt;
        case End:
            if (depth) Fail("it ends inside an object");
            ended = true;
            return std::nullopt;
        default: Fail(fmt::format("there is an unknown record, {}", kind));
        }
    }

    Part ReadItem(int depth)
    {
        while (true)
            if (std::optional<Part> part = ReadRecord(depth + 1)) return *part;
    }

    Thing& Add(int32_t id)
    {
        auto [place, isNew] = things.try_emplace(id);
        if (!isNew) Fail("two objects have one number");
        return place->second;
    }

    const Shape& ReadShape()
    {
        Shape& shape = shapes.emplace_back(ReadText());
        for (int32_t left = Count(MaxMembers); left > 0; --left) shape.Members.push_back({.Name = ReadText()});
        for (Member& member : shape.Members) member.Kind = Type(Byte());
        for (Member& member : shape.Members) member.Number = ReadTypeInfo(member.Kind);
        return shape;
    }

    uint8_t ReadTypeInfo(Type type)
    {
        if (type > StringList) Fail("a member is of an unknown kind");
        if (type == Primitive) return Byte();
        if (type == SystemClass || type == Class) ReadText();
        if (type == Class) Int();
        return 0;
    }

    Part ReadObject(int32_t id, const Shape& shape, int depth)
    {
        Thing& thing = Add(id);
        thing.Class = &shape;
        for (const Member& member : shape.Members)
            thing.Parts.push_back(member.Kind == Primitive ? ReadNumber(member.Number) : ReadItem(depth));
        return Id{id};
    }

    Part ReadNumber(uint8_t kind)
    {
        if (kind == Boolean) return Byte() != 0;
        if (kind == Int32) return Int();
        if (kind == Single) return Raw<float>();
        Fail("a number is of an unknown kind");
    }

    Part ReadArray(uint8_t kind, int depth)
    {
        int32_t id = Int();
        if (kind == Array && (Byte() != 0 || Int() != 1)) Fail("an array has more than one row");
        int32_t left = Count(MaxSlots);
        if (kind == Array && Type(rest.empty() ? 0 : rest[0]) == Primitive) Fail("an array holds numbers");
        if (kind == Array) ReadTypeInfo(Type(Byte()));

        Thing& thing = Add(id);
        for (; left > 0; --left)
        {
            uint8_t next = rest.empty() ? uint8_t(End) : uint8_t(rest[0]);
            if (next == FewNulls || next == ManyNulls)
            {
                Byte();
                int32_t nulls = next == FewNulls ? Byte() : Count(MaxSlots);
                if (nulls == 0 || nulls > left) Fail("an array holds more than it can");
                left -= nulls - 1;
                continue;
            }
            Part item = ReadItem(depth);
            if (auto* found = std::get_if<Id>(&item)) thing.Slots.push_back(found->Number);
        }
        return Id{id};
    }

    // --- What was read

    // An object whose class has a name that ends so, or an array. What stands before it names the program that wrote the file.
    const Thing& Find(const Part& part, std::string_view className) const
    {
        auto* id = std::get_if<Id>(&part);
        auto found = id ? things.find(id->Number) : things.end();
        if (found == things.end()) Fail(fmt::format("{} is missing", className));
        const Shape* shape = found->second.Class;
        if (className.empty() == bool(shape) || (shape && !shape->Name.ends_with(className)))
            Fail(fmt::format("{} is something else", className));
        return found->second;
    }

    static Part Get(const Thing& thing, std::string_view name)
    {
        auto found = std::ranges::find(thing.Class->Members, name, &Member::Name);
        return found == thing.Class->Members.end() ? Part() : thing.Parts[size_t(found - thing.Class->Members.begin())];
    }

    Entry ToEntry(const Thing& thing)
    {
        Entry entry;
        for (size_t i = 0; i < thing.Parts.size(); ++i)
            entry.emplace_back(Copy(thing.Class->Members[i].Name),
                               std::visit([&](const auto& part) { return ToValue(part); }, thing.Parts[i]));
        return entry;
    }

    Value ToValue(Id id)
    {
        auto found = things.find(id.Number);
        return found == things.end() || !found->second.Text ? Value() : Copy(*found->second.Text);
    }
    template<class T> Value ToValue(const T& part) { return part; }

    // Counts what is copied, because many members can refer to the same long text.
    std::string Copy(std::string_view text)
    {
        if ((copied += text.size()) > MaxSize) Fail("there is too much in it");
        return std::string(text);
    }

    std::string_view rest;
    bool ended = false;
    Id root{};
    int records = 0;
    size_t copied = 0;
    std::deque<Shape> shapes;
    std::map<int32_t, Thing> things;
};

}

std::vector<Entry> Read(std::string_view bytes, std::string_view rootClass, std::string_view entryClass)
{
    return Reader(bytes).ReadList(fmt::format(".{}", rootClass), fmt::format(".{}", entryClass));
}

}
