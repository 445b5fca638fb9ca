#include "content/records/Amount.h"
#include "content/records/Equipment.h"
#include "content/records/Modifier.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/installation/Upgrade.h"

#include <cmath>

// The objects of a game take over what the present content says of them, and everything that names an item names the one in
// the player's stock. Objects that are new to the game are the content's own, so what is read of one must be read before the
// other is written.
namespace ThornwakeIsland::Data::Upgrade
{

using Logic::BaseExtension::IsFull;
using Logic::ItemExtension::ChangeToFull;
using Logic::LockExtension::IsSealed;
namespace LocationExtension = Logic::LocationExtension;

using Objects = Table<Text, Base*>;

// The game's item of that id. Where it is gone, because the content renamed it or needs it no longer, the one that the content
// names there now, or null.
static Item* ReReferenceItem(const Objects& objects, const Item* item, const Item* now = nullptr)
{
    Item* own = item ? As<Item>(objects.Get(item->Id)) : nullptr;
    return own || !now ? own : As<Item>(objects.Get(now->Id));
}

static const List<ItemAmount*> Nothing;

// A line whose item is gone takes over one of the content's that no other line stands for. Without that it goes.
static void ReReferenceItems(const Objects& objects, List<ItemAmount*>& lines, const List<ItemAmount*>& content)
{
    for (ItemAmount* line : lines) line->Item = ReReferenceItem(objects, line->Item);
    auto isThere = [&](const ItemAmount* now)
    {
        return std::ranges::any_of(lines,
                                   [&](const ItemAmount* line) { return line->Item && line->Item == ReReferenceItem(objects, now->Item); });
    };
    for (ItemAmount* line : lines)
    {
        if (line->Item) continue;
        auto now = std::ranges::find_if_not(content, isThere);
        if (now == content.end()) break;
        float share = Logic::BaseExtension::Progress(line); // that is paid, or still to be found
        line->Item = ReReferenceItem(objects, (*now)->Item);
        line->Max = (*now)->Max;
        line->RawCurrent = share * line->Max;
    }
    lines.RemoveIf([](const ItemAmount* line) { return !line->Item; });
}

// Prices that are worked out from the stock.
static void ReReferenceItems(const Objects& objects, List<ItemModifier*>& prices)
{
    for (ItemModifier* price : prices) price->Item = ReReferenceItem(objects, price->Item);
    prices.RemoveIf([](const ItemModifier* price) { return !price->Item; });
}

static void ReReference(const Objects& objects, Explore* site, const Explore* content)
{
    site->Type = Is<HuntExplore>(site)     ? ExploreType::Hunt
                 : Is<PirateExplore>(site) ? ExploreType::Pirate
                 : Is<FriendExplore>(site) ? ExploreType::Friend
                                           : ExploreType::Default;

    if (content && (IsSealed(site) || IsSealed(site->Discover))) // nobody was there yet: it is all the content's
    {
        if (LocationExtension::Known(site) == 0 || !content->Discover)
            site->Discover = content->Discover;
        else
            site->Discover->Duration = content->Discover->Duration;
        if (!site->Search || IsSealed(site->Search)) site->Search = content->Search;
    }
    if (site->Search)
    {
        const Search* now = content ? content->Search : nullptr;
        ReReferenceItems(objects, site->Search->Cost, now ? now->Cost : Nothing);
        ReReferenceItems(objects, site->Search->Parts, now ? now->Parts : Nothing);
        ReReferenceItems(objects, site->Search->DynamicCost);
    }
    if (site->Discover)
    {
        ReReferenceItems(objects, site->Discover->Cost, content && content->Discover ? content->Discover->Cost : Nothing);
        ReReferenceItems(objects, site->Discover->DynamicCost);
    }
    ReReferenceItems(objects, site->Cost, Nothing); // the lines of a stage, as a rule

    if (LocationExtension::IsSearch(site)) // with an amount of its own, which never is full
    {
        site->Duration = site->Search->Duration;
        site->Cost = site->Search->Cost;
    }
    else if (site->Discover)
    {
        site->Amount = site->Discover->Amount;
        site->Duration = site->Discover->Duration;
        if (LocationExtension::Known(site) == 0) site->Cost = site->Discover->Cost; // also while it is locked, for when it opens
    }
}

// A building's price in essence becomes one in another resource.
static void ExchangeEssence(const Objects& objects, ItemAmount* line, bool isPaid)
{
    line->Item = ReReferenceItem(objects, Logic::BuffHelper::GetRandomResource());
    line->RawCurrent = std::floor(line->RawCurrent * 0.5f);
    if (isPaid) line->Max = line->RawCurrent;
}

static void ReReference(const Objects& objects, Build* build, const Build* content)
{
    bool isPaid = LocationExtension::IsPayed(build);
    if (content)
    {
        bool isBuilt = IsFull(build->Amount);
        float progress = Logic::BaseExtension::Progress(build->Amount);
        build->Tier = content->Tier;
        build->IconInfo = content->IconInfo;
        build->Duration = content->Duration;
        build->Amount = content->Amount;
        if (isBuilt)
            ChangeToFull(build->Amount);
        else if (build->Amount)
            build->Amount->RawCurrent = build->Amount->Max * progress;

        build->Cost = content->Cost;
        build->Parts = content->Parts;
        if (!IsSealed(build) && isPaid)
        {
            for (ItemAmount* line : build->Cost) ChangeToFull(line);
            for (ItemAmount* line : build->Parts) ChangeToFull(line);
        }
    }
    ReReferenceItems(objects, build->Cost, Nothing);
    ReReferenceItems(objects, build->Parts, Nothing);
    build->Parts.RemoveIf([](const ItemAmount* line) { return !line->Item->Amount; });
    for (ItemAmount* line : build->Cost)
        if (line->Item->Id == ResourceId::ESSENCE) ExchangeEssence(objects, line, isPaid);
}

// Of a place that was never open.
static void TakeWork(Location* place, const Location* content)
{
    place->Amount = content->Amount;
    place->Duration = content->Duration;
    place->Cost = content->Cost;
}

static void ReReference(const Objects& objects, Labor* labor, const Labor* content)
{
    if (content && IsSealed(labor))
    {
        TakeWork(labor, content);
        labor->ItemModifier = content->ItemModifier;
        labor->BaseFactor = content->BaseFactor;
        labor->SkillFactor = content->SkillFactor;
        labor->Unlimited = content->Unlimited;
    }
    if (content)
    {
        labor->Type = content->Type;
        labor->Level = content->Level;
        if (labor->Type != LaborType::Resource) labor->ItemModifier = nullptr;
    }
    ReReferenceItems(objects, labor->Cost, content ? content->Cost : Nothing);
    const Item* product = content && content->ItemModifier ? content->ItemModifier->Item : nullptr;
    if (labor->ItemModifier) labor->ItemModifier->Item = ReReferenceItem(objects, labor->ItemModifier->Item, product);
}

static void ReReference(const Objects& objects, Forage* spot, const Forage* content)
{
    if (content && IsSealed(spot))
    {
        TakeWork(spot, content);
        spot->ItemAmount = content->ItemAmount;
    }
    ReReferenceItems(objects, spot->Cost, content ? content->Cost : Nothing);
    const Item* yield = content && content->ItemAmount ? content->ItemAmount->Item : nullptr;
    if (spot->ItemAmount) spot->ItemAmount->Item = ReReferenceItem(objects, spot->ItemAmount->Item, yield);
}

void ReReferenceData(const Objects& content, Objects& objects)
{
    for (int i = objects.Count() - 1; i >= 0; --i)
    {
        Base* object = objects.At(i).Value;
        Base* update = content.Get(object->Id);
        if (auto* place = As<Location>(object); place && Is<Location>(update))
            place->DescriptionInfo = As<Location>(update)->DescriptionInfo;
        if (auto* item = As<Item>(object); item && Is<Item>(update)) item->DescriptionInfo = As<Item>(update)->DescriptionInfo;
        if (auto* person = As<Person>(object); person && Is<Person>(update)) person->DescriptionInfo = As<Person>(update)->DescriptionInfo;

        if (auto* site = As<Explore>(object)) ReReference(objects, site, As<Explore>(update));
        if (auto* build = As<Build>(object)) ReReference(objects, build, As<Build>(update));
        if (auto* labor = As<Labor>(object)) ReReference(objects, labor, As<Labor>(update));
        if (auto* spot = As<Forage>(object)) ReReference(objects, spot, As<Forage>(update));
        if (auto* person = As<Person>(object); person && person->Equipment)
        {
            person->Equipment->Hat = As<Hat>(ReReferenceItem(objects, person->Equipment->Hat));
            person->Equipment->Tool = As<Tool>(ReReferenceItem(objects, person->Equipment->Tool));
        }
        if (auto* tool = As<Tool>(object); tool && Is<Tool>(update)) tool->Layout = As<Tool>(update)->Layout;
    }
}

static bool IsGone(const Base* object)
{
    return Collection::GetObject(object->Id) != object;
}

// A story goes with its place. Where it has none it goes with the last of its people.
static bool IsLost(Story* story)
{
    bool hasLost = story->People.RemoveIf(&IsGone) > 0;
    return story->Location ? IsGone(story->Location) : hasLost && story->People.IsEmpty();
}

void ForgetWhatIsGone()
{
    GameData* game = Collection::GameData();
    game->Selected.RemoveIf([](const auto& choice) { return IsGone(choice.Value); });
    game->Stories.RemoveIf([](const auto& entry) { return IsLost(entry.Value); });
    for (const auto& [id, object] : game->Objects)
    {
        if (auto* place = As<Location>(object)) place->Stories.RemoveIf(&IsLost);
        if (auto* mech = As<Mech>(object))
        {
            mech->Crew.RemoveIf(&IsGone);
            mech->Items.RemoveIf(&IsGone);
        }
    }
    if (LaborTracking* tracking = game->World->LaborTracking)
        tracking->Production.RemoveIf([](const ItemModifier* made) { return !made->Item || IsGone(made->Item); });
}

}
