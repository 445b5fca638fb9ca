#pragma once

#include "rules/language/Check.h"
#include "rules/language/Filter.h"
#include "rules/language/Gain.h"

#include <exception>
#include <memory>
#include <optional>
#include <string_view>
#include <utility>

namespace ThornwakeIsland::Logic
{

// A rule, read once: what triggers it, on which conditions, and what it gives. Numbers are read and words are understood;
// objects are looked up and chance is asked at each use.
class RuleText
{
public:
    explicit RuleText(std::string_view xml);

    // The form that a recipe keeps beside its text. It is made anew when the text has changed.
    static const std::shared_ptr<const RuleText>& Of(const Data::Recipe& recipe);

    // The first of each in the text; none has no triggers, always passes and gives nothing. All three throw, every time, when
    // the text isn't well-formed.
    const std::optional<Filter>& Trigger() const;
    const Logic::Check& Check() const;
    const Logic::Gain& Gain() const;

    // Whether the rule fails for the first time: one that fails every second is logged once.
    bool IsFirstFailure() const { return !std::exchange(hasFailed, true); }

private:
    void Verify() const;

    uint64_t number = 0; // of the text, see Text::Number
    std::exception_ptr mistake;
    std::optional<Filter> trigger;
    Logic::Check check;
    Logic::Gain gain;
    mutable bool hasFailed = false;
};

}
