#include "content/reading/Factory.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/events/LiveEvents.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/language/Filter.h"
#include "rules/language/Gain.h"
#include "rules/language/Words.h"
#include "rules/managers/BuildManager.h"
#include "rules/managers/LaborManager.h"
#include "rules/people/PersonManager.h"

#include <cmath>
#include <pugixml.hpp>

// Effects that open and close what there is, and change stocks, prices and durations.
namespace ThornwakeIsland::Logic
{

using Data::Base;
using pugi::xml_node;

static Effect GainUnlock(const xml_node& element)
{
    return [filter = Filter(element)](Base* origin)
    {
        std::vector<Base*> picked = filter.Pick(origin);
        if (!picked.empty()) Show::CloseDials();
        for (Base* object : picked)
        {
            LockExtension::Unlock(object);
            object->IsNew = Gain::IsNew && object->Lock && BaseExtension::IsEqual(object->Lock->Count, 1);
            if (object->IsNew && Is<Data::Location>(object)) Show::Discovery(origin, object);
        }
        Gain::Refresh(picked);
    };
}

static Effect GainLock(const xml_node& element)
{
    return [filter = Filter(element)](Base* origin)
    {
        std::vector<Base*> picked = filter.Pick(origin);
        for (Base* object : picked)
        {
            if (auto* location = As<Data::Location>(object))
                LocationExtension::Lock(location);
            else if (auto* person = As<Data::Person>(object))
                PersonExtension::Lock(person);
            else
                LockExtension::Lock(object);
        }
        Gain::Refresh(picked);
    };
}

// Changes limited stocks: of the item that the element names, else of all that it picks. The modifier is a fresh copy for
// each, because it remembers what it worked out.
template<class F> static Effect ForEachStock(const xml_node& element, F change)
{
    Data::ItemModifier numbers;
    static_cast<Data::Modifier&>(numbers) = Data::Factory::CreateItemAmountModifier(element);
    return [id = Text(element.attribute("id").value()), isNamed = !element.attribute("id").empty(), numbers, filter = Filter(element),
            change](Base* origin)
    {
        std::vector<Base*> picked = isNamed ? std::vector<Base*>{Data::Collection::GetObject(id.View())} : filter.Pick(origin);
        for (Base* object : picked)
        {
            auto* item = As<Data::Item>(object);
            if (!item || !item->Amount || item->Amount->Unlimited) continue;
            Data::ItemModifier modifier = numbers;
            modifier.Item = item;
            change(item, modifier, origin);
        }
        Gain::Refresh(picked);
    };
}

// Elves find more socks where stories give some.
static float SockFactor(const Data::Item* item)
{
    if (item->Id == XmasLiveEvent::NORMAL_SOCK) return float(LiveEvents::Xmas.rewards.GetStoryRewardNormalFactor());
    return item->Id == XmasLiveEvent::GOLDEN_SOCK ? float(LiveEvents::Xmas.rewards.GetStoryRewardGoldFactor()) : 1;
}

static Effect GainItemModifier(const xml_node& element)
{
    return ForEachStock(element,
                        [](Data::Item* item, Data::ItemModifier& modifier, Base* origin)
                        {
                            Data::Change change = BaseExtension::Add(modifier);
                            if (change.Current > 0) change.Current *= SockFactor(item);
                            ResourceChangeType type = change.Current > 0 ? ResourceChangeType::Gain : ResourceChangeType::Cost;
                            if (Is<Data::ShopItem>(origin)) type = ResourceChangeType::Buy;
                            ItemExtension::Change(item, change, type, "Island", item->Id.View());
                            if (!BaseExtension::IsEmpty(item->Amount)) ItemExtension::MakeKnown(item);
                        });
}

// Premium stocks have no bound that a rule could move.
static Effect GainCap(const xml_node& element)
{
    return ForEachStock(element,
                        [](Data::Item* item, Data::ItemModifier& modifier, Base*)
                        {
                            if (item->Id == ResourceId::GEM || item->Id == ResourceId::ESSENCE) return;
                            ItemExtension::SetCap(item, BaseExtension::Add(modifier));
                        });
}

static Effect GainItemAmountModifier(const xml_node& element)
{
    return [numbers = Data::Factory::CreateItemAmountModifier(element), filter = Filter(element)](Base* origin)
    {
        Data::ItemAmountModifier modifier = numbers;
        std::vector<Base*> picked = filter.Pick(origin);
        for (Base* object : picked)
            if (auto* build = As<Data::Build>(object))
                for (Data::ItemAmount* line : build->Cost) ItemExtension::Change(line, modifier);
        Gain::Refresh(picked);
    };
}

// In single precision and cut off: half of two hours is 59 minutes and 59 seconds, in every game alike.
static void Scale(Data::Duration* duration, float percent)
{
    if (!duration) return;
    float ticks = (percent + 1) * float(DurationExtension::Countdown(duration).Ticks);
    DurationExtension::Countdown(duration, TimeSpan::FromTicks(std::trunc(ticks))); // a second at least
}

static Effect GainDurationModifier(const xml_node& element)
{
    return [percent = Data::Factory::CreateDurationModifier(element).PercentMax, filter = Filter(element)](Base* origin)
    {
        std::vector<Base*> picked = filter.Pick(origin);
        for (Base* object : picked)
        {
            auto* explore = As<Data::Explore>(object);
            if (explore && explore->Discover) Scale(explore->Discover->Duration, percent);
            if (explore && explore->Search) Scale(explore->Search->Duration, percent);
            if (auto* location = As<Data::Location>(object); location && !explore) Scale(location->Duration, percent);
        }
        Gain::Refresh(picked);
    };
}

// A building, a workshop or a person becomes its next form.
static Effect GainUpgrade(const xml_node& element)
{
    return [fromId = Text(element.attribute("from").value()), toId = Text(element.attribute("to").value())](Base*)
    {
        Base* from = Data::Collection::GetObject(fromId.View());
        Base* to = Data::Collection::GetObject(toId.View());
        if (Is<Data::Build>(from) && Is<Data::Build>(to)) BuildManager::Upgrade(As<Data::Build>(from), As<Data::Build>(to));
        if (Is<Data::Labor>(from) && Is<Data::Labor>(to)) LaborManager::Upgrade(As<Data::Labor>(from), As<Data::Labor>(to));
        if (Is<Data::Person>(from) && Is<Data::Person>(to)) PersonManager::Upgrade(As<Data::Person>(from), As<Data::Person>(to));
        if (Is<Data::Location>(from) && Is<Data::Location>(to)) Gain::Refresh({from, to});
    };
}

extern const Words ObjectWords{
    .Effects =
        {
            {"unlock", "", "picks", GainUnlock},
            {"lock", "", "picks", GainLock},
            {"itemModifier", "id:item min:number max:change current:change percentCurrent:share percentMax:share", "picks:item",
             GainItemModifier},
            {"cap", "id:item max:change! percentMax:positive", "picks:item", GainCap},
            {"itemAmountModifier", "min:number max:change current:change percentCurrent:share percentMax:share", "picks:build",
             GainItemAmountModifier},
            {"durationModifier", "percentMax:share!", "picks:place", GainDurationModifier},
            {"upgrade", "from:object! to:object!", "", GainUpgrade},
        },
};

}
