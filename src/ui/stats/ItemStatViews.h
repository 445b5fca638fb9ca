#pragma once

#include "content/records/Modifier.h"
#include "rules/helpers/ItemExtension.h"
#include "ui/stats/StatView.h"

// Items that work costs or brings, each with its icon and its number.
namespace ThornwakeIsland
{

// One line of a cost, on another ground while the player hasn't enough of it; or of a gain.
class ItemAmountStatView : public StatView
{
public:
    static constexpr const char* Template = "ItemAmountStatView";

    Engine::Sprite *gainSprite = nullptr, *costHaveSprite = nullptr, *costMissingSprite = nullptr; // set by the template

    void SetItemAmount(Data::ItemAmount* amount, Logic::ResourceChangeType type);
    void Refresh() override;
    void Clear() override { itemAmount = nullptr; }

private:
    Data::ItemAmount* itemAmount = nullptr;
    Logic::ResourceChangeType type = Logic::ResourceChangeType::Cost;
};

// One item that was gained, or how much of it there is.
class ItemModifierStatView : public StatView
{
public:
    static constexpr const char* Template = "ItemModifierStatView";
    void SetItemModifier(const Data::ItemModifier& modifier);
    void SetStock(const Data::Item& item);
};

// What a workshop makes in an hour.
class LaborProductionStatView : public StatView
{
public:
    static constexpr const char* Template = "LaborProductionStatView";
    void SetItemModifier(const Data::ItemModifier& modifier);
};

// The titles above costs and gains, and some room between rows.
class CostTitleStatView : public StatView
{
public:
    static constexpr const char* Template = "CostTitleStatView";
};

class GainTitleStatView : public StatView
{
public:
    static constexpr const char* Template = "GainTitleStatView";
};

class SpacerStatView : public StatView
{
public:
    static constexpr const char* Template = "SpacerStatView";
    void SetSpace(int height); // until Clear
    void Clear() override { SetSpace(2); }
};

}
