#pragma once

#include "content/records/Modifier.h"
#include "ui/stats/StatView.h"

// What work does to those who do it: signed numbers on a good or a bad ground.
namespace ThornwakeIsland
{

class ChangableStatView : public StatView
{
public:
    Engine::Sprite *negativeBackgroundSprite = nullptr, *positiveBackgroundSprite = nullptr; // set by the template

    void Refresh() override;
    void Clear() override { change = 0; }

protected:
    // Shows the change of the value, or else that of its upper bound. A modifier that changes neither leaves what is shown.
    void SetChange(const Data::Modifier* modifier);

    float change = 0;
};

class EnergyModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "EnergyModifierStatView";
    void SetEnergyModifier(const Data::EnergyModifier* modifier)
    {
        change = 0;
        SetChange(modifier);
    }
};

class HealthModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "HealthModifierStatView";
    void SetHealthModifier(const Data::HealthModifier* modifier) { SetChange(modifier); }
};

// With the icon of the skill.
class SkillModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "SkillModifierStatView";
    void SetSkillModifier(const Data::SkillModifier* modifier);
};

}
