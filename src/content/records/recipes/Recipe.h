#pragma once

#include "content/records/Base.h"

#include <memory>

namespace ThornwakeIsland::Logic
{
class RuleText;
}

namespace ThornwakeIsland::Data
{

// Content that stays XML until it is used.
class Recipe : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Recipe");

    Text Content; // the whole element
    bool ForceUpgrade = false;

    mutable std::shared_ptr<const Logic::RuleText> Rule; // how the rules understood Content; theirs, and never saved
};

}
