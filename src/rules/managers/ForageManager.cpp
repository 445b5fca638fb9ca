#include "rules/managers/ForageManager.h"

#include "content/records/Assignment.h"
#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Forage.h"
#include "content/store/Collection.h"
#include "rules/Show.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/Task.h"

#include <cmath>

namespace ThornwakeIsland::Logic
{

using Data::Collection;

static Refusal Because(Refusal::Words reason)
{
    return {.Bounces = Dial::Forage, .Says = reason};
}

// Whether what a buff raises is something that the person can do at all.
static std::optional<Refusal> RefuseBuff(const Data::Buff* buff, const Data::Person* person)
{
    for (const Data::Modifier* modifier : buff->Modifiers)
        if (auto* skill = As<Data::SkillModifier>(modifier))
        {
            if (Is<Data::Mech>(person)) return Because(Refusal::CantTakeIt);
            if (BaseExtension::IsEqual(PersonExtension::MaxSkill(person, skill->Type), 0)) return Because(Refusal::CantDoThat);
        }
    return std::nullopt;
}

static bool MayEquip(const Data::Person* person, const Data::Item* item)
{
    if (Is<Data::Tool>(item)) return person->Equipment && person->Equipment->CanEquipTool;
    if (Is<Data::Hat>(item)) return person->Equipment && person->Equipment->CanEquipHat;
    return true;
}

std::optional<Refusal> ForageManager::Refuse(Data::Forage* spot, Data::Person* person)
{
    bool hasConsumables = LocationExtension::HasConsumables(spot);
    const Data::Item* item = spot->ItemAmount ? spot->ItemAmount->Item : nullptr;
    auto isTakenByAll = [&]
    { return LocationExtension::IsOccupied(spot) && LocationExtension::NumOfConsumables(spot) <= float(spot->Assignment->People.Count()); };

    if (!hasConsumables && BaseExtension::IsEmpty(spot->ItemAmount)) return Refusal{};
    if (spot->Id == ADAMS_MEDICINE && !IsWeakAdam(person)) return Because(Refusal::MedicineIsHis);
    if (spot->Id != ADAMS_MEDICINE && IsWeakAdam(person)) return Because(Refusal::OnlyHisMedicine);
    if (!LocationExtension::IsPayed(spot) && !LocationExtension::CanPay(spot)) return Because(Refusal::TooDear);
    if (LocationExtension::IsBusyWorking(spot)) return Because(Refusal::SomebodyIsThere);
    if (!PersonExtension::CanForage(person)) return Because(Refusal::CantDoThat);
    if (!MayEquip(person, item)) return Because(Refusal::CantTakeIt);
    if (!hasConsumables) return std::nullopt;
    if (isTakenByAll()) return Because(Refusal::NoneLeftForYou);
    if (PersonExtension::HasCharges(person)) return Because(Refusal::CantDoThat);
    if (auto* buff = As<Data::Buff>(item)) return RefuseBuff(buff, person);
    return std::nullopt;
}

void ForageManager::Assign(Data::Forage* spot, Data::Person* person)
{
    bool isFirst = !LocationExtension::IsOccupied(spot);
    LocationManager::Assign(spot, person);
    if (!LocationExtension::HasConsumables(spot))
    {
        if (isFirst && spot->ItemAmount) TellWhatWontFit({{spot->ItemAmount->Item, spot->ItemAmount->Current()}});
        return;
    }
    Work::Send(spot);
    Show::Card(person);
}

void ForageManager::DuringWork(Data::Forage* spot, const People& people)
{
    AddWork(spot, people, Data::SkillType::Forage);
    if (LocationExtension::HasConsumables(spot))
        WorkConsume(spot, people);
    else if (BaseExtension::IsFull(spot->Amount))
        WorkCollect(spot, people);
    else
    {
        OnTask.Raise(Task::Run, spot);
        LocationManager::DuringWork(spot, people);
    }
    Show::WorkDone(spot);
}

static void Take(Data::Person* person, Data::Item* item, bool showEffect)
{
    if (auto* tool = As<Data::Tool>(item)) PersonExtension::Equip(person, tool);
    if (auto* hat = As<Data::Hat>(item)) PersonExtension::Equip(person, hat);
    auto* buff = As<Data::Buff>(item);
    if (!buff) return;
    for (const Data::Modifier* modifier : buff->Modifiers)
    {
        if (auto* skill = As<Data::SkillModifier>(modifier)) PersonExtension::Add(person, *skill);
        if (auto* energy = As<Data::EnergyModifier>(modifier)) PersonExtension::Add(person, *energy, showEffect);
    }
}

void ForageManager::WorkConsume(Data::Forage* spot, const People& people, bool showEffectInCamp)
{
    if (BaseExtension::IsEmpty(spot->ItemAmount)) return;
    BaseExtension::Change(spot->ItemAmount, {.Current = -1});
    Data::Item* item = spot->ItemAmount->Item;
    Take(people.front(), item, showEffectInCamp);
    LocationManager::DuringWork(spot, people);

    // Pearls and potions are gone once they were swallowed.
    if (!Is<Data::Buff>(item) || !BaseExtension::IsEmpty(spot->ItemAmount)) return;
    OnTask.Raise(Task::Consumed, spot);
    Collection::RemoveObject(item);
    Collection::RemoveObject(spot);
}

void ForageManager::WorkCollect(Data::Forage* spot, const People& people)
{
    if (Data::Item* item = spot->ItemAmount ? spot->ItemAmount->Item : nullptr)
    {
        Data::Change taken = BaseExtension::Change(spot->ItemAmount, {.Current = -spot->ItemAmount->Current()});
        ItemExtension::Change(item, {.Current = taken.Current}, ResourceChangeType::Gain, "Island", item->Id.View());
        if (!BaseExtension::IsEmpty(item->Amount)) ItemExtension::MakeKnown(item);
        Show::Gathered(spot, item);
    }
    LocationManager::DuringWork(spot, people);
}

}
