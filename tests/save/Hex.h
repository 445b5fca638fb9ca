#pragma once

#include <fmt/format.h>

#include <string>
#include <string_view>

// Bytes as "1A 08 10".
inline std::string Hex(std::string_view bytes)
{
    std::string text;
    for (char byte : bytes) text += fmt::format("{}{:02X}", text.empty() ? "" : " ", uint8_t(byte));
    return text;
}

inline std::string FromHex(std::string_view text)
{
    std::string bytes;
    for (size_t at = 0; at + 1 < text.size(); at += 3) bytes += char(std::stoi(std::string(text.substr(at, 2)), nullptr, 16));
    return bytes;
}
