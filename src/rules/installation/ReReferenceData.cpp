#include "content/records/Amount.h"
#include "content/records/Equipment.h"
#include "content/records/Modifier.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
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

using Logic::BaseExtension::IsEmpty;
using Logic::BaseExtension::IsFull;
using Logic::ItemExtension::ChangeToFull;
using Logic::LockExtension::IsSealed;
namespace LocationExtension = Logic::LocationExtension;

using Objects = Table<Text, Base*>;

// The game's item of that id. One that the game doesn't have stays.
static Item* ReReferenceItem(const Objects& objects, Item* item)
{
    if (!item) return nullptr;
    Base* found = objects.Get(item->Id);
    return found ? As<Item>(found) : item;
}

static void ReReferenceItems(const Objects& objects, const List<ItemAmount*>& lines)
{
    for (ItemAmount* line : lines) line->Item = ReReferenceItem(objects, line->Item);
}

static void ReReference(const Objects& objects, Explore* site, const Explore* content)
{
    site->Type = Is<HuntExplore>(site)     ? ExploreType::Hunt
                 : Is<PirateExplore>(site) ? ExploreType::Pirate
                 : Is<FriendExplore>(site) ? ExploreType::Friend
                                           : ExploreType::Default;

    if (content && (IsSealed(site) || IsSealed(site->Discover)))
    {
        if (!content->Discover)
            site->Discover = nullptr;
        else if (site->Discover)
        {
            site->Discover->Duration = content->Discover->Duration;
            if (IsEmpty(site->Discover->Amount)) site->Discover->Cost = content->Discover->Cost;
        }
        if (!IsSealed(site->Search))
            ; // under way, or not there
        else if (!content->Search)
            site->Search = nullptr;
        else
        {
            site->Search->Duration = content->Search->Duration;
            site->Search->Cost = content->Search->Cost;
        }
    }
    if (site->Search)
    {
        ReReferenceItems(objects, site->Search->Cost);
        ReReferenceItems(objects, site->Search->Parts);
    }
    if (site->Discover) ReReferenceItems(objects, site->Discover->Cost);

    if (LocationExtension::IsSearch(site)) // with an amount of its own, which never is full
    {
        site->Duration = site->Search->Duration;
        if (IsEmpty(site->Search->Amount)) site->Cost = site->Search->Cost;
    }
    else if (site->Discover)
    {
        site->Amount = site->Discover->Amount;
        site->Duration = site->Discover->Duration;
        if (IsEmpty(site->Discover->Amount)) site->Cost = site->Discover->Cost; // also while it is locked, for when it opens
    }
}

// Buildings no longer cost essence.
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
    build->Cost.RemoveIf([](const ItemAmount* line) { return !line->Item; });
    build->Parts.RemoveIf([](const ItemAmount* line) { return !line->Item || !line->Item->Amount; });
    ReReferenceItems(objects, build->Cost);
    ReReferenceItems(objects, build->Parts);
    for (ItemAmount* line : build->Cost)
        if (line->Item && line->Item->Id == ResourceId::ESSENCE) ExchangeEssence(objects, line, isPaid);
}

static void ReReference(const Objects& objects, Labor* labor, const Labor* content)
{
    if (content)
    {
        labor->Type = content->Type;
        labor->Level = content->Level;
        if (labor->Type != LaborType::Resource) labor->ItemModifier = nullptr;
    }
    if (labor->ItemModifier) labor->ItemModifier->Item = ReReferenceItem(objects, labor->ItemModifier->Item);
}

static void ReReference(const Objects& objects, Forage* spot, const Forage* content)
{
    if (!spot->ItemAmount) return;
    Item* item = spot->ItemAmount->Item;
    if ((!item || item->Id.IsEmpty()) && content && content->ItemAmount) item = content->ItemAmount->Item;
    spot->ItemAmount->Item = ReReferenceItem(objects, item);
}

// What the content no longer has is taken off.
template<class T> static T* ReReferenceWorn(const Objects& objects, T* thing)
{
    return thing && !thing->Id.IsEmpty() ? As<T>(ReReferenceItem(objects, thing)) : nullptr;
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
            person->Equipment->Hat = ReReferenceWorn(objects, person->Equipment->Hat);
            person->Equipment->Tool = ReReferenceWorn(objects, person->Equipment->Tool);
        }
        if (auto* tool = As<Tool>(object); tool && Is<Tool>(update)) tool->Layout = As<Tool>(update)->Layout;
    }
}

}
