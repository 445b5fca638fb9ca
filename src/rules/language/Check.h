#pragma once

#include "rules/language/CheckInfo.h"

#include <functional>
#include <string_view>
#include <vector>

namespace pugi
{
class xml_node;
}

namespace ThornwakeIsland::Data
{
class Base;
class Recipe;
}

namespace ThornwakeIsland::Logic
{

class Filter;

// The conditions of a rule, which must all hold. A rule without any always passes.
class Check
{
public:
    Check() = default;
    explicit Check(const pugi::xml_node& check); // its children are the conditions

    // Asks all conditions. It always draws one random value, so that chance goes on in the same way whatever the conditions are. Throws
    // when a condition makes no sense.
    CheckInfo Evaluate(const Data::Base* origin) const;

    // The first <check> of a text. That of a recipe is read once and stays with it.
    static CheckInfo Parse(std::string_view xml, const Data::Base* origin);
    static CheckInfo Parse(const Data::Recipe& recipe, const Data::Base* origin);

    // The same, and the log tells what the whole and each number with bounds came to: for whoever writes rules.
    static CheckInfo Explain(std::string_view xml, const Data::Base* origin);
    static bool IsExplaining() { return isExplaining; }

    // One evaluation, for the conditions to ask.
    struct Run
    {
        const Data::Base* Origin;
        CheckInfo Info;

        const std::vector<Data::Base*>& Pick(const Filter& filter); // the list is used again by the next condition
    };
    using Test = std::function<bool(Run&)>;

    // Whether a condition is asked when one before it has failed.
    enum class Turn
    {
        WhilePassing,      // only as long as none has failed
        ResettingProgress, // the same; progress is 1 again behind it, asked or not
        Always             // its draws count, and its progress
    };

private:
    struct Condition
    {
        Test Holds;
        Turn Asked;
    };

    static inline bool isExplaining = false;

    std::vector<Condition> conditions;
};

}
