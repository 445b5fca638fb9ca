#pragma once

#include "content/records/Modifier.h"
#include "ui/stats/StatView.h"

#include <string_view>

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

// One item of a price: what is there stands on a good ground, what is missing on a bad one. The row goes when it is paid.
class ResourceCostView : public ChangableStatView
{
public:
    static constexpr const char* Template = "ResourceCostView";

    Engine::Node* container = nullptr; // set by the template: what shakes

    void SetItemAmount(const Data::ItemAmount* amount);
    void Highlight(); // shakes it when the item is missing

    static bool IsAvailable(const Data::ItemAmount& amount); // the player has all that is asked for

    void Refresh() override;
    void Clear() override;

protected:
    // Which of the icon's pictures is shown: "resource_wood_bp". An icon that has none of that name stays as it is.
    virtual std::string_view PictureFor(bool isAvailable) const;

private:
    const Data::ItemAmount* itemAmount = nullptr;
};

// With smaller icons.
class ResourceCostViewSmall : public ResourceCostView
{
public:
    static constexpr const char* Template = "ResourceCostViewSmall";

protected:
    std::string_view PictureFor(bool isAvailable) const override { return isAvailable ? "min" : "min_bp"; }
};

// With the icon of the skill.
class SkillModifierStatView : public ChangableStatView
{
public:
    static constexpr const char* Template = "SkillModifierStatView";
    void SetSkillModifier(const Data::SkillModifier* modifier);
};

}
