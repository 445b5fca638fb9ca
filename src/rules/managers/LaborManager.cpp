#include "rules/managers/LaborManager.h"

#include "content/records/Assignment.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/work/Hourglass.h"

#include <utility>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

using Data::Installation;
using Data::Hourglass::ProjectedNow;

LaborManager::LaborManager()
{
    Collection::OnBeforeLoaded.Add(this, &LaborManager::Forget);
}

// What belongs to a game goes with it.
void LaborManager::Forget()
{
    gain = nullptr;
    owed.clear();
}

void LaborManager::Prepare()
{
    for (Data::Labor* place : Collection::GetGroup<Data::Labor>("labor"))
    {
        if (LockExtension::IsLocked(place))
        {
            Work::RemovePermanent(place);
            continue;
        }
        Work::AddPermanent(place);
        if (LocationExtension::HasProduction(place) && place->ItemModifier) ItemExtension::MakeKnown(place->ItemModifier->Item);
    }
}

std::optional<Refusal> LaborManager::Refuse(Data::Labor* place, Data::Person* person)
{
    bool isBird = Is<Data::Bird>(person), isCage = place->Type == Data::LaborType::Bird;
    auto isFull = [&] { return place->Assignment && !place->Unlimited && place->Assignment->People.Count() >= place->Limit; };

    if (IsWeakAdam(person)) return Refusal{Dial::Forage, Refusal::OnlyHisMedicine};
    if (!PersonExtension::CanLabor(person, place))
        return Refusal{Dial::Labor, isBird == isCage ? Refusal::Nothing : isBird ? Refusal::NoBirds : Refusal::OnlyBirds};
    if (!isCage && PersonExtension::HasCharges(person)) // used up in a few seconds, or never in a machine
        return Refusal{Dial::Labor, Refusal::CantDoThat};
    if (!LocationExtension::IsPayed(place) && !LocationExtension::CanPay(place)) return Refusal{Dial::Labor, Refusal::TooDear};
    if (isFull()) return Refusal{Dial::Labor, Refusal::PlaceIsFull};
    return std::nullopt;
}

// What all places make together.
static LaborGain::Production Produce(DateTime start, DateTime end)
{
    LaborGain::Production made;
    for (const Data::Labor* place : Collection::GetGroup<Data::Labor>("labor"))
    {
        if (!LocationExtension::HasProduction(place) || !LocationExtension::IsOccupied(place)) continue;
        Data::ItemModifier product = LocationExtension::Production(place, start, end);
        if (product.Item) made.Set(product.Item, made.Get(product.Item) + product.Current);
    }
    return made;
}

static float MadeIn(TimeSpan time, Data::Item* item)
{
    return Produce(ProjectedNow(), ProjectedNow() + time).Get(item);
}

static float MadeInAnHour(Data::Item* item)
{
    return MadeIn(TimeSpan::FromHours(1), item);
}

// An hour's work is more than a small store can take even when it is empty.
static bool IsSoonFull(Data::Item* item)
{
    return MadeIn(TimeSpan::FromMinutes(5), item) >= ItemExtension::Room(item);
}

// Tells of a full store when the first one comes, or whoever fills it soon.
void LaborManager::Assign(Data::Labor* place, Data::Person* person)
{
    Data::Item* item = LocationExtension::HasProduction(place) && place->ItemModifier ? place->ItemModifier->Item : nullptr;
    bool isAnybodyThere = place->Assignment && !place->Assignment->People.IsEmpty();
    bool isTold = isAnybodyThere && IsSoonFull(item);
    LocationManager::Assign(place, person);
    if (item && !isTold && IsSoonFull(item)) TellWhatWontFit({{item, MadeInAnHour(item)}});
}

// ---- while the game runs

void LaborManager::Tick()
{
    if (!Instance() || !Instance()->gain) return;
    DateTime& paid = Collection::World()->LaborTracking->Start;
    if ((ProjectedNow() - paid).TotalSeconds() > SHOW_DIALOG_SECONDS_LIMIT) return Instance()->PayTimeAway(); // the machine has slept
    paid = ProjectedNow();
}

void LaborManager::DuringWork(Data::Labor* place, const People& people)
{
    const Data::Assignment* work = place->Assignment;
    if (!LocationExtension::HasProduction(place) || !work) return;
    Store(place, LocationExtension::Production(place, work->Start, work->End));
    LocationManager::DuringWork(place, people);
}

// A large stock doesn't notice what is made in a second: numbers that size have no digits for it. It gets that later, in
// amounts that count.
void LaborManager::Store(const Data::Labor* place, const Data::ItemModifier& made)
{
    Data::Item* item = made.Item;
    Data::Amount* stock = item ? item->Amount : nullptr;
    if (!stock) return;
    double& due = owed[item];
    due += made.Current;
    float before = stock->RawCurrent;
    if (before + float(due) <= before) return;

    ItemExtension::Change(item, {.Current = float(due)}, ResourceChangeType::Gain, ID, place->Id.View());
    due = BaseExtension::IsFull(stock) || stock->Unlimited ? 0 : due - (double(stock->RawCurrent) - before);
    if (!BaseExtension::IsEmpty(stock)) ItemExtension::MakeKnown(item);
}

void LaborManager::Upgrade(Data::Labor* from, Data::Labor* to)
{
    People people;
    if (from->Assignment) people = from->Assignment->People.Items();
    for (Data::Person* person : people) Work::Remove(from, person);
    Work::RemovePermanent(from);
    LocationExtension::Lock(from);
    LocationExtension::Unlock(to);
    to->CreationTime = from->CreationTime;
    Work::AddPermanent(to);
    for (Data::Person* person : people) Work::Add(to, person);
    if (Collection::GetSelected<Data::Labor>("labor") == from) Collection::SetSelected("labor", to);
    Show::Places(Dial::Labor);
}

// ---- time away

Engine::Routine LaborManager::TriggerOfflineProduction()
{
    co_await Engine::Until([] { return Installation::IsGameDataLoaded() && Data::Hourglass::IsChecked(); });
    PayTimeAway();
    co_await Engine::NextFrame();
}

// Of which more was reckoned than the store can take.
static std::vector<Data::Item*> FindWasted()
{
    std::vector<Data::Item*> wasted;
    for (const Data::ItemModifier* made : Collection::World()->LaborTracking->Production)
        if (made->Item && made->Current >= ItemExtension::Room(made->Item) + 1) wasted.push_back(made->Item);
    return wasted;
}

// Gives what was reckoned.
static void GainOfflineProduction()
{
    auto& production = Collection::World()->LaborTracking->Production;
    for (const Data::ItemModifier* made : production)
        if (made->Item)
            ItemExtension::Change(made->Item, BaseExtension::Add(*made), ResourceChangeType::Gain, "offline labor production",
                                  made->Item->Id.View());
    production = nullptr;
}

void LaborManager::PayTimeAway()
{
    Data::LaborTracking*& tracking = Collection::World()->LaborTracking;
    DateTime now = ProjectedNow();
    if (!tracking) tracking = New<Data::LaborTracking>();
    if (tracking->Start == DateTime()) tracking->Start = now;
    if (!gain || gain->IsCollected) // else the player still reads of the last time, and this one is added
    {
        GainOfflineProduction(); // reckoned by an earlier start, which ended before the player had it
        gain = std::make_shared<LaborGain>();
        gain->Start = tracking->Start;
    }
    gain->Add(Produce(tracking->Start, now));
    gain->End = tracking->Start = now;
    Work::InitLabor();
    NoteGains();
    if (!gain->IsWorthTelling() || gain->Duration().TotalSeconds() <= SHOW_DIALOG_SECONDS_LIMIT) return OnComplete();
    Show::TimeAway(gain,
                   []
                   {
                       if (Instance()) Instance()->OnComplete();
                   });
}

void LaborManager::NoteGains()
{
    auto& production = Collection::World()->LaborTracking->Production;
    production = nullptr;
    for (const Data::ItemModifier& made : gain->CalculateGains()) production.Add(New<Data::ItemModifier>(made));
}

void LaborManager::OnAd(bool success)
{
    if (!gain) return;
    gain->IsBoosted = success;
    NoteGains();
}

void LaborManager::OnComplete()
{
    if (!gain || gain->IsCollected) return;
    const std::vector<Data::Item*> wasted = FindWasted();
    GainOfflineProduction();
    gain->IsCollected = true;
    Work::ResetAllTimers(true);
    if (gain->Duration().TotalSeconds() <= SHOW_DIALOG_SECONDS_LIMIT) return;

    std::vector<std::pair<const Data::Item*, float>> coming; // the past can't be helped
    for (Data::Item* item : wasted) coming.emplace_back(item, MadeInAnHour(item));
    TellWhatWontFit(std::move(coming));
}

}
