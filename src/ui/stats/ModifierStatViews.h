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

    using StatView::Refresh;
    void Refresh() override;
    void Clear() override;

protected:
    float change = 0;
};

class EnergyModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "EnergyModifierStatView";
    void SetModifier(const Data::EnergyModifier* modifier);
};

class HealthModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "HealthModifierStatView";
    void SetModifier(const Data::HealthModifier* modifier);
};

// With the icon of the skill.
class SkillModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "SkillModifierStatView";
    void SetModifier(const Data::SkillModifier* modifier);
};

}
