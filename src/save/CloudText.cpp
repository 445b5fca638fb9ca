#include "engine/core/Log.h"
#include "save/SaveLoad.h"

#include <fmt/format.h>
#include <zlib.h>

#include <memory>
#include <stdexcept>

// The cloud keeps texts, so a save is packed by zlib and then written in 85 plain letters: five of them for four bytes.
namespace ThornwakeIsland
{

static constexpr char FirstLetter = '!';
static constexpr char LastLetter = 'u';

static std::string Letters(std::string_view bytes)
{
    std::string text;
    text.reserve(bytes.size() / 4 * 5 + 5);
    for (size_t at = 0; at < bytes.size(); at += 4)
    {
        size_t count = std::min<size_t>(4, bytes.size() - at);
        uint32_t group = 0;
        for (size_t i = 0; i < 4; ++i) group = group << 8 | (i < count ? uint8_t(bytes[at + i]) : 0);
        if (group == 0 && count == 4)
        {
            text += 'z';
            continue;
        }
        char letters[5];
        for (int i = 4; i >= 0; --i, group /= 85) letters[i] = char(FirstLetter + group % 85);
        text.append(letters, count + 1);
    }
    return text;
}

static std::string BytesOf(std::string_view text)
{
    std::string bytes;
    bytes.reserve(text.size() / 5 * 4 + 4);
    uint64_t group = 0;
    int count = 0;
    auto finish = [&](int used)
    {
        if (group > UINT32_MAX)
            throw std::runtime_error("The current group of characters decodes to a value greater than UInt32.MaxValue.");
        for (int i = 0; i < used; ++i) bytes += char(group >> (24 - 8 * i));
        group = 0;
        count = 0;
    };
    for (char letter : text)
    {
        if (letter == 'z' && count == 0)
        {
            bytes.append(4, '\0');
            continue;
        }
        if (letter < FirstLetter || letter > LastLetter)
            throw std::runtime_error(fmt::format("Invalid character '{}' in Ascii85 block.", letter));
        group = group * 85 + uint64_t(letter - FirstLetter);
        if (++count == 5) finish(4);
    }
    if (count == 1) throw std::runtime_error("The final Ascii85 block must contain more than one character.");
    if (count > 1)
    {
        int used = count - 1;
        for (; count < 5; ++count) group = group * 85 + uint64_t(LastLetter - FirstLetter);
        finish(used);
    }
    return bytes;
}

std::string SaveLoad::Encode(std::string_view bytes)
{
    uLongf size = compressBound(uLong(bytes.size()));
    std::string packed(size, '\0');
    if (compress2(reinterpret_cast<Bytef*>(packed.data()), &size, reinterpret_cast<const Bytef*>(bytes.data()), uLong(bytes.size()),
                  Z_BEST_COMPRESSION) != Z_OK)
        throw std::runtime_error("There is no memory to pack a save.");
    packed.resize(size);
    std::string text = Letters(packed);

    constexpr size_t Much = 250'000; // the cloud takes 285,000
    if (text.size() > Much) Engine::Log::Warn(fmt::format("A save of {} letters will soon be too long for the cloud", text.size()));
    return text;
}

std::string SaveLoad::Decode(std::string_view text)
{
    constexpr size_t MaxSize = 64 << 20;
    std::string packed = BytesOf(text);
    z_stream stream{};
    stream.next_in = reinterpret_cast<Bytef*>(packed.data());
    stream.avail_in = uInt(packed.size());
    if (inflateInit(&stream) != Z_OK) throw std::runtime_error("There is no memory to unpack a save.");
    std::unique_ptr<z_stream, int (*)(z_stream*)> end(&stream, &inflateEnd);

    std::string bytes;
    for (int answer = Z_OK; answer != Z_STREAM_END;)
    {
        size_t done = bytes.size();
        bytes.resize(std::min(std::max<size_t>(packed.size() * 4, done * 2) + 64, MaxSize + 1));
        stream.next_out = reinterpret_cast<Bytef*>(bytes.data() + done);
        stream.avail_out = uInt(bytes.size() - done);
        answer = inflate(&stream, Z_NO_FLUSH);
        bytes.resize(bytes.size() - stream.avail_out);
        if (bytes.size() > MaxSize) throw std::runtime_error("The text holds more than a save can have.");
        if (answer != Z_OK && answer != Z_STREAM_END) throw std::runtime_error("The text is damaged or cut off.");
    }
    return bytes;
}

}
