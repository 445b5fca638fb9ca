/*
 * Gathers the fields of an event under cleaned keys, in the order in which they were first added.
 */
#include "services/analytics/common/AnalyticsEvent.h"

#include <algorithm>

namespace ThornwakeIsland
{

AnalyticsEvent& AnalyticsEvent::Add(std::string_view key, std::string value)
{
    // Cleaned before the search, so "Ad Type" and "Ad_Type" are one field.
    std::string name = Sanitize(key);
    auto field = std::ranges::find(Dict, name, [](const auto& known) -> const std::string& { return known.first; });
    if (field == Dict.end())
        Dict.emplace_back(std::move(name), std::move(value));
    else
        field->second = std::move(value);
    return *this;
}

std::string AnalyticsEvent::ToString() const
{
    std::string text = "#ByteBrewEvent# " + EventName;
    for (const auto& [key, value] : Dict) text += fmt::format("\nkey: {}, value: {}", key, value);
    return text;
}

std::string AnalyticsEvent::Sanitize(std::string_view input)
{
    std::string name;
    for (unsigned char c : input)
    {
        // Bytes that continue a UTF-8 character are skipped, so that each character gives one "_":
        // "é1" becomes "_1".
        bool isInsideCharacter = (c & 0xc0) == 0x80;
        bool isPlain = c < 0x80 && std::isalnum(c);
        if (!isInsideCharacter) name += isPlain ? char(c) : '_';
    }
    return name;
}

}
