#pragma once

#include "services/outside/EventSink.h"

#include <concepts>
#include <fmt/format.h>

namespace ThornwakeIsland
{

// Something that has happened, and what is to be known of it.
class AnalyticsEvent
{
public:
    explicit AnalyticsEvent(std::string name) : EventName(std::move(name)) {}

    std::string EventName;
    EventFields Dict;

    // A later value takes the place of an earlier one.
    AnalyticsEvent& Add(std::string_view key, std::string value);
    template<class T>
    requires std::is_arithmetic_v<T> AnalyticsEvent& Add(std::string_view key, T value)
    {
        if constexpr (std::same_as<T, bool>)
            return Add(key, value ? "True" : "False");
        else
            return Add(key, fmt::format("{}", value));
    }

    // Its name, and a line for each field.
    std::string ToString() const;

    // As keys are sent: with "_" for each character that is no plain letter or digit.
    static std::string Sanitize(std::string_view input);
};

}
