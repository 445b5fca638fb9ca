/*
 * Turns a graph of records into one run of bytes in which a message's length stands before its
 * content. Start resets the state, a caller may then mark records with LeaveOut, and Finish gives
 * the result. One zero byte is held open for a length: SetLength fills it or, from 128 on, leaves
 * the number for Finish to splice in. Records, classes and texts draw their numbers from one
 * shared counter, so the order of writing decides them.
 */
#include "save/format/RecordWriter.h"

#include "save/format/StoredNames.h"

#include <algorithm>
#include <atomic>

namespace ThornwakeIsland::Format
{

static size_t SizeOfVarint(size_t value)
{
    // The 1 makes a zero take one byte. 300 has 9 bits, so (9 + 6) / 7 gives 2.
    return (size_t(std::bit_width(value | 1)) + 6) / 7;
}

void RecordWriter::Start()
{
    static std::atomic<uint32_t> lastStamp = 0; // two threads never write the same record
    stamp = ++lastStamp;
    at = bytes.data();
    lengths.clear();
    added = 0;
    numbers = 0;
    classNumbers.fill(0);
    textNumbers.clear();
    Depth = 0;
}

void RecordWriter::Grow(size_t room)
{
    size_t used = size_t(at - bytes.data());
    bytes.resize(std::max(bytes.size() * 2, used + room + 1024));
    at = bytes.data() + used;
    end = bytes.data() + bytes.size();
}

void RecordWriter::SetLength(size_t index)
{
    Length& message = lengths[index];
    // Counts the bytes behind the held byte, plus those that longer inner lengths will add, so
    // inner messages must be closed first.
    size_t length = size_t(at - bytes.data()) - message.Place - 1 + (added - message.Added);
    if (length < 128)
    {
        bytes[message.Place] = char(length);
        if (index + 1 == lengths.size()) lengths.pop_back();
        return;
    }
    message.Length = length;
    added += SizeOfVarint(length) - 1;
}

std::string_view RecordWriter::Finish()
{
    size_t size = size_t(at - bytes.data());
    if (added == 0) return {bytes.data(), size};
    if (packed.size() < size + added) packed.resize(size + added);
    const char* from = bytes.data();
    char* to = packed.data();
    for (const Length& message : lengths)
    {
        if (message.Length == 0) continue;
        const char* place = bytes.data() + message.Place;
        to = std::copy(from, place, to);
        for (size_t value = message.Length;; value >>= 7)
        {
            *to++ = char(value < 128 ? value : value | 128);
            if (value < 128) break;
        }
        // Skips the held byte, whose place the full number has taken.
        from = place + 1;
    }
    std::copy(from, const_cast<const char*>(at), to);
    return {packed.data(), size + added};
}

void RecordWriter::Bytes(int field, std::string_view text)
{
    Tag(field, Wire::Block);
    Varint(text.size());
    MakeRoom(text.size() + Room);
    at = std::copy(text.begin(), text.end(), at);
}

void RecordWriter::Time(int field, ScaledTime time)
{
    Tag(field, Wire::Block);
    // One byte is enough: a value takes at most 11 bytes and a scale 2.
    char* length = at++;
    if (time.Value)
    {
        *at++ = char(TagOf(1, Wire::Varint));
        Varint(uint64_t(time.Value) << 1 ^ uint64_t(time.Value >> 63)); // the sign goes last, so that small negative numbers are short
    }
    if (time.Scale)
    {
        *at++ = char(TagOf(2, Wire::Varint));
        *at++ = char(time.Scale);
    }
    *length = char(at - length - 1);
}

bool RecordWriter::Refer(const Engine::Record& record, Given& given)
{
    given = Given::Nothing;
    if (record.WriteStamp == stamp)
    {
        if (record.WriteNumber < FirstMark)
        {
            Tag(1, Wire::Varint);
            Varint(record.WriteNumber);
            return true;
        }
        given = Given(record.WriteNumber - FirstMark);
    }
    record.WriteStamp = stamp;
    // The number is set before the fields go out, so a record that leads back to itself is found
    // as written.
    record.WriteNumber = ++numbers;
    Tag(2, Wire::Varint);
    Varint(numbers);
    return false;
}

void RecordWriter::NameClass(const Engine::Record& record)
{
    uint32_t& number = classNumbers[record.ClassNumber()];
    bool isNew = number == 0;
    if (isNew) number = ++numbers;
    Tag(isNew ? 4 : 3, Wire::Varint);
    Varint(number);
    if (isNew) Bytes(8, StoredName(record));
}

bool RecordWriter::Refer(const std::string& text)
{
    auto [known, isNew] = textNumbers.try_emplace(text, numbers + 1);
    // The counter moves only for a new text, as try_emplace keeps the number of a known one.
    if (isNew) ++numbers;
    Tag(isNew ? 2 : 1, Wire::Varint);
    Varint(known->second);
    return !isNew;
}

}
