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

    mutable std::shared_ptr<const Logic::RuleText> Rule; // what the rules have read out of Content; only they use it, and it is never saved
};

}
