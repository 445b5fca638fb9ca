/*
 * Decodes records from bytes in memory, one field at a time. A caller opens a message with Whole
 * or Enter, takes tags from Next until it gives 0, and passes each tag to the method for its form,
 * which checks the form before it reads. Scopes nest, so an inner one has to be read to its end
 * before the outer one goes on. Records, classes and texts share one table of numbers, and a
 * number has to be bound before something refers to it.
 */
#include "save/format/RecordReader.h"

#include "save/format/StoredNames.h"

#include <bit>

namespace ThornwakeIsland::Format
{

RecordReader::RecordReader(std::string_view bytes)
    : in(reinterpret_cast<const uint8_t*>(bytes.data()), int(std::min(bytes.size(), MaxSize))), size(uint32_t(bytes.size()))
{
    // Checked only here, since Fail asks the stream for its position; the stream was made with a
    // length cut to what fits an int.
    if (bytes.size() > MaxSize) Fail("there are too many bytes");
}

RecordReader::Scope RecordReader::Whole()
{
    Scope scope;
    scope.Outer = in.PushLimit(int(size));
    return scope;
}

// Looks at a block without passing over it. The bytes left end at the innermost limit, so with 5
// left in a message a length of 6 fails even when the stream goes on.
inline std::string_view RecordReader::Ahead(uint32_t tag, std::string_view whenTooLong)
{
    Expect(tag, Wire::Block);
    int length = 0;
    const void* data = nullptr;
    int left = 0;
    if (!in.ReadVarintSizeAsInt(&length)) Fail("a length is cut off");
    in.GetDirectBufferPointerInline(&data, &left);
    if (length > left) Fail(whenTooLong);
    return {static_cast<const char*>(data), size_t(length)};
}

RecordReader::Scope RecordReader::Enter(uint32_t tag)
{
    Scope scope;
    if ((tag & 7) == uint32_t(Wire::Group))
    {
        // A group's end tag is one above its start: 12 for 11 in field 1. No limit is pushed, so
        // that of the message around it still holds.
        scope.EndTag = tag + 1;
        return scope;
    }
    scope.Outer = in.PushLimit(int(Ahead(tag, "a message is longer than what it stands in").size()));
    return scope;
}

// The stream says 0 both at the end and for a damaged tag.
void RecordReader::Leave(const Scope& scope, uint32_t tag)
{
    if (scope.EndTag ? tag == 0 : !in.ConsumedEntireMessage()) Fail("a message is cut off");
    if (!scope.EndTag) in.PopLimit(scope.Outer);
}

float RecordReader::Float(uint32_t tag)
{
    Expect(tag, Wire::Fixed32);
    uint32_t bits = 0;
    if (!in.ReadLittleEndian32(&bits)) Fail("a number is cut off");
    return std::bit_cast<float>(bits);
}

double RecordReader::Double(uint32_t tag)
{
    Expect(tag, Wire::Fixed64);
    uint64_t bits = 0;
    if (!in.ReadLittleEndian64(&bits)) Fail("a number is cut off");
    return std::bit_cast<double>(bits);
}

// The view points into the bytes given to the constructor and lives no longer than they do.
std::string_view RecordReader::Bytes(uint32_t tag)
{
    std::string_view text = Ahead(tag, "a text is cut off");
    in.Skip(int(text.size()));
    return text;
}

ScaledTime RecordReader::Time(uint32_t tag)
{
    ScaledTime time;
    auto scope = Enter(tag);
    while (uint32_t part = Next(scope))
        if (part >> 3 == 1)
        {
            uint64_t value = Varint(part);
            // The lowest bit holds the sign: 3 gives 1 ^ -1, which is -2, and 4 gives 2.
            time.Value = int64_t(value >> 1) ^ -int64_t(value & 1);
        }
        else if (part >> 3 == 2)
            time.Scale = int(Varint(part));
        else
            Skip(part);
    return time;
}

// Written with a scale, or as plain ticks.
TimeSpan RecordReader::Span(uint32_t tag)
{
    // Double just fetches the eight bytes; the cast takes their bits as they are, without
    // converting the value.
    if ((tag & 7) == uint32_t(Wire::Fixed64)) return {std::bit_cast<int64_t>(Double(tag))};
    if (auto span = Time(tag).Span()) return *span;
    Fail("a time can't be told");
}

DateTime RecordReader::Moment(uint32_t tag)
{
    ScaledTime time = (tag & 7) == uint32_t(Wire::Fixed64) ? ScaledTime::Of(Span(tag)) : Time(tag);
    if (auto moment = time.Moment()) return *moment;
    Fail("a time can't be told");
}

void RecordReader::Ints(uint32_t tag, List<int>& numbers)
{
    if ((tag & 7) == uint32_t(Wire::Varint))
    {
        CountOne();
        numbers.Add(int(Varint(tag)));
        return;
    }
    auto scope = Enter(tag);
    const void* data = nullptr;
    int left = 0;
    for (in.GetDirectBufferPointerInline(&data, &left); left > 0; in.GetDirectBufferPointerInline(&data, &left))
    {
        CountOne();
        // Packed numbers have no tags of their own, so one is made up to satisfy Varint.
        numbers.Add(int(Varint(uint32_t(Wire::Varint))));
    }
    // Nothing is left to read, but this call pops the limit; without it the message around would
    // seem to end here.
    Next(scope);
}

Text RecordReader::NumberedText(uint32_t tag)
{
    CountOne();
    Text text;
    uint32_t number = NoNumber;
    auto scope = Enter(tag);
    while (uint32_t part = Next(scope))
        if (part >> 3 == 1)
        {
            int place = At(uint32_t(Varint(part))).Text;
            if (place < 0) Fail("a reference leads to nothing");
            text = texts[size_t(place)];
        }
        else if (part >> 3 == 2)
            number = uint32_t(Varint(part));
        else if (part >> 3 == 10)
        {
            text = Text(Bytes(part));
            // The number has to stand before the text; a text without one is used here but can't
            // be referred to later.
            if (number == NoNumber) continue;
            At(number).Text = int32_t(texts.size());
            texts.push_back(text);
        }
        else
            Skip(part);
    if (text.IsAbsent()) Fail("an element is missing");
    return text;
}

void RecordReader::Skip(uint32_t tag)
{
    // A list instead of recursion, so that groups within groups don't use up the stack.
    std::vector<uint32_t> groups; // the end tags of those that are open
    for (;;)
    {
        if (tag >> 3 == 0) Fail("a field has no number");
        switch (Wire(tag & 7))
        {
        case Wire::Varint: Varint(tag); break;
        case Wire::Fixed64: Double(tag); break;
        case Wire::Block: Bytes(tag); break;
        case Wire::Fixed32: Float(tag); break;
        case Wire::Group: groups.push_back(tag + 1); break;
        case Wire::GroupEnd:
            if (groups.empty() || groups.back() != tag) Fail("a group ends that didn't begin");
            groups.pop_back();
            break;
        default: Fail("a field has no known form");
        }
        if (groups.empty()) return;
        tag = in.ReadTag();
        if (!tag) Fail("a message is cut off");
    }
}

// A stream may leave out numbers, but each takes some bytes, so none is higher than the stream is long.
RecordReader::Numbered& RecordReader::At(uint32_t number)
{
    if (number == 0) return root;
    if (number > size || number > MaxCount) Fail("a reference leads to nothing");
    // Makes more room than asked, 37 places or more being needed for number 36 but 36 for number
    // 10, so rising numbers seldom move the table. A move makes references from earlier calls of
    // At invalid.
    if (number >= numbered.size()) numbered.resize(number * 2 + 16);
    return numbered[number];
}

void RecordReader::BindRecord(uint32_t number, Engine::Record* record)
{
    if (number == NoNumber) return;
    Numbered& known = At(number);
    // ReadKind may swap a record for one of its kind, but once Record has handed it out, others
    // hold the old pointer.
    if (known.IsReferredTo && known.Record != record) Fail("a record changes after it was referred to");
    known.Record = record;
}

Engine::Record* RecordReader::Record(uint32_t number, Engine::RecordClass family)
{
    Numbered& known = At(number);
    if (!known.Record) Fail("a reference leads to nothing");
    uint16_t found = known.Record->ClassNumber();
    // ReadReference casts the result to its root without a check of its own, so the class number
    // must lie within the family.
    if (found < family.First || found > family.Last) Fail("a record of another class stands there");
    known.IsReferredTo = true;
    return known.Record;
}

// The name only says the family. The class itself follows from the message.
void RecordReader::BindClass(uint32_t number, std::string_view name, Engine::RecordClass family)
{
    std::optional<uint16_t> found = ClassOfStoredName(name);
    if (!found) Fail(fmt::format("there is no class \"{:.100}\"", name));
    At(number).Class = *found;
    CheckClass(number, family);
}

void RecordReader::CheckClass(uint32_t number, Engine::RecordClass family)
{
    uint16_t found = At(number).Class;
    if (found < family.First || found > family.Last) Fail("a record of another class stands there");
}

void RecordReader::Fail(std::string_view words) const
{
    // The position is where the stream stands now, which can be past the bytes that caused the
    // error.
    throw FormatError(fmt::format("{} at byte {} of {}", words, in.CurrentPosition(), size));
}

}
