#include "island/forage/SpotRows.h"

#include "content/records/items/Item.h"
#include "content/records/places/Forage.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/stats/AmountStatView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/stats/ModifierStatViews.h"
#include "ui/stats/Stats.h"
#include "ui/stats/TimeStatView.h"

namespace ThornwakeIsland
{

template<class M> static void AddModifiers(Stats& gains, const List<M*>& modifiers)
{
    for (const Data::Modifier* modifier : modifiers)
    {
        if (auto* skill = As<Data::SkillModifier>(modifier)) gains.Add<SkillModifierStatView>()->SetSkillModifier(skill);
        if (auto* energy = As<Data::EnergyModifier>(modifier)) gains.Add<EnergyModifierStatView>()->SetEnergyModifier(energy);
    }
}

static void AddGains(Stats& gains, Data::ItemAmount* stock)
{
    const Data::Item* item = stock ? stock->Item : nullptr;
    if (Is<Data::Resource>(item)) gains.Add<ItemAmountStatView>()->SetItemAmount(stock, Logic::ResourceChangeType::Gain);
    if (auto* buff = As<Data::Buff>(item)) AddModifiers(gains, buff->Modifiers);
    if (auto* tool = As<Data::Tool>(item)) AddModifiers(gains, tool->SkillModifiers);
    if (auto* hat = As<Data::Hat>(item)) AddModifiers(gains, hat->SkillModifiers);
}

void ShowSpot(const Data::Forage& spot, Stats& gains, AmountStatView& amount, TimeStatView& time)
{
    gains.Clear();
    gains.Add<GainTitleStatView>();
    AddGains(gains, spot.ItemAmount);
    if (gains.Count() > 1)
        gains.Add<SpacerStatView>();
    else
        gains.Clear();

    bool isTaken = Logic::LocationExtension::HasConsumables(&spot);
    amount.Object->SetActive(!isTaken && spot.ItemAmount && spot.ItemAmount->Item);
    time.Object->SetActive(!isTaken);
    amount.Object->ToFront();
    time.Object->ToFront();
}

}
