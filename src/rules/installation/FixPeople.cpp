/*
 * Repairs the people of a game after an upgrade. FixPeople first adds up what finished buildings
 * have given, then takes each person through FixPerson, which ends broken work and raises energy
 * and skills to what content and bonuses promise. Special cases for single persons follow, some of
 * which swap one form of a person for another. The sums rest on completed triggers and on building
 * amounts, so wants and buildings have to be in order before this runs.
 */
#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/Modifier.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Upgrade.h"
#include "rules/language/Gain.h"
#include "rules/people/PeopleHelper.h"
#include "rules/people/PersonManager.h"
#include "rules/wants/Wants.h"
#include "rules/work/Work.h"

#include <algorithm>
#include <map>
#include <unordered_set>

// Brings every stored person in line with the present content and the bonuses that the player has earned.
namespace ThornwakeIsland::Data::Upgrade
{

using Logic::BaseExtension::IsEmpty;
using Logic::BaseExtension::IsFull;
using Logic::LockExtension::IsLocked;
using Logic::LockExtension::IsSealed;
namespace PersonExtension = Logic::PersonExtension;
namespace Work = Logic::Work;

namespace
{
// What finished buildings gave to everybody.
struct Earned
{
    // Only the rise of the maximum is summed for energy.
    float Energy = 0;
    // A type without an entry was never given a bonus, and FixPerson then leaves that skill alone.
    std::map<SkillType, Change> Skills;
};

// A bonus is earned when the want that gave it was used up at a building that stands.
Earned FindUpgrades()
{
    // The set lets a want count once, even if several buildings lead to it; the list keeps the
    // order in which they were found.
    std::vector<const Want*> wants;
    std::unordered_set<const Want*> known;
    for (const Build* build : Collection::GetGroup<Build>("build"))
        if (IsFull(build->Amount))
            for (const Want* want : Logic::Wants::GetWantsFromCompletedTrigger(build->Id))
                if (known.insert(want).second) wants.push_back(want);

    Earned earned;
    for (const Want* want : wants)
    {
        for (const EnergyModifier& bonus : Logic::Gain::FindEnergyModifiers(want->Content)) earned.Energy += bonus.Max;
        for (const SkillModifier& bonus : Logic::Gain::FindSkillModifiers(want->Content))
        {
            // Makes the entry at the first bonus of a type; further ones are added to it.
            Change& skill = earned.Skills[bonus.Type];
            skill.Max += bonus.Max;
            skill.Current += bonus.Current;
        }
    }
    return earned;
}

// Work is verified only for those who are busy, so idle people never count as broken.
bool IsWorkBroken(const Person* person)
{
    return PersonExtension::IsBusy(person) && !Work::Verify(person);
}

// Energy keeps its filled share.
void RaiseEnergy(Energy* energy, float least)
{
    if (energy->Max >= least) return;
    // The share has to be taken before Max changes. Half full at 20 with a least of 30 becomes 15
    // of 30. Energy that already reaches the least is not touched, so a second run changes
    // nothing.
    float share = Logic::BaseExtension::Progress(energy);
    energy->Max = least;
    energy->RawCurrent = share * least;
}

// The level that counts is the person's own, without tool and hat.
void RaiseSkill(Skill* skill, const Skill* content, const Change& earned, float equipment)
{
    // Values only go up. If content gives 2, bonuses 1 and equipment 2, the least is 3; a raw 4 is
    // only 2 without equipment, so it becomes 3 + 2 = 5.
    skill->Max = std::max(skill->Max, content->Max + earned.Max);
    float least = content->Current() + earned.Current;
    if (skill->RawCurrent - equipment < least) skill->RawCurrent = least + equipment;
}

void FixPerson(Person* person, const Earned& earned)
{
    constexpr float LeastEnergy = 10;
    if (auto* mech = As<Mech>(person); mech && !IsLocked(mech))
    {
        // The skills of a mech are worked out anew first, and one that can do nothing is locked.
        PersonExtension::Calculate(mech);
        if (Logic::BaseExtension::IsEqual(PersonExtension::MaxSkill(mech), 0)) PersonExtension::Lock(mech);
    }
    if (IsWorkBroken(person)) TakeOffWork(person);
    // Holds for everybody, also for generated people. It comes before RaiseEnergy, which thus
    // takes its share of a maximum of at least 10.
    if (person->Energy) person->Energy->Max = std::max(person->Energy->Max, LeastEnergy);
    // People made while playing have no counterpart in the content to be measured against.
    if (!person->Generated.IsEmpty() || person->Id.IsEmpty()) return;

    const auto* content = As<Person>(Collection::CookBook()->Objects.Get(person->Id));
    if (!content) return;
    if (person->Energy && content->Energy) RaiseEnergy(person->Energy, content->Energy->Max + earned.Energy);
    for (Skill* skill : person->Skills)
    {
        const Skill* given = PersonExtension::FindSkill(content, skill->Type);
        auto bonus = earned.Skills.find(skill->Type);
        // Skills that the content gives with a maximum of 0 stay as they are, even when a bonus
        // for that type was earned.
        if (given && given->Max != 0 && bonus != earned.Skills.end())
            RaiseSkill(skill, given, bonus->second, PeopleHelper::EquipmentBonus(person, skill->Type));
    }
}

// Saved games may hold skills of his near 20,000: what is too much is taken off.
void FixWilly()
{
    auto* willy = Collection::GetObject<Person>("person_willy");
    const Skill* explore = PersonExtension::FindSkill(willy, SkillType::Explore);
    if (!explore) return;
    const auto* content = As<Person>(Collection::CookBook()->Objects.Get(willy->Id));
    for (auto [type, excess] : {std::pair{SkillType::Forage, 19994.f}, {SkillType::Build, 19997.f}, {SkillType::Fight, 19997.f}})
    {
        Skill* skill = PersonExtension::FindSkill(willy, type);
        // The limit of 19,000 tells spoiled skills from sound ones and keeps a second run from
        // subtracting again.
        if (!skill || skill->Current() < 19000) continue;
        const Skill* given = PersonExtension::FindSkill(content, type);
        skill->Max = explore->Max;
        // A raw forage of 20,000 becomes 6, unless the skill's minimum or the content's level is
        // higher.
        skill->RawCurrent = std::max({skill->RawCurrent - excess, skill->Min, given ? given->Current() : 0});
    }
}

// Of two forms of one person only the later one is there.
void LockEarlierForm(const char* laterId, const char* earlierId)
{
    auto* later = Collection::GetObject<Person>(laterId);
    auto* earlier = Collection::GetObject<Person>(earlierId);
    if (later && earlier && !IsSealed(later) && !IsLocked(earlier)) PersonExtension::Lock(earlier);
}

void FixZoe()
{
    auto* zoe = Collection::GetObject<Person>("person_zoe");
    auto* teen = Collection::GetObject<Person>("person_zoe_teen");
    // Three cases: no entry means the want isn't known to this game, so she isn't grown up; an
    // entry with no amount or with an empty one means the want is used up, so she is.
    Amount* const* story = Collection::GameData()->WantAmounts.Find("create_story_zoe_adult");
    bool isGrownUp = story && (!*story || IsEmpty(*story));
    if (isGrownUp && zoe && teen && IsSealed(zoe)) Logic::PersonManager::Upgrade(teen, zoe);
}

// Once he has had his medicine, Adam is himself again.
void FixAdam()
{
    auto* medicine = Collection::GetObject<Forage>("forage_adams_medicine");
    auto* adam = Collection::GetObject<Person>("person_adam");
    auto* weak = Collection::GetObject<Person>("person_weak_adam");
    if (!medicine || !IsFull(medicine->Amount) || !adam || !weak || IsLocked(weak) || IsSealed(adam)) return;
    // Asked before the upgrade, so that afterwards he can be put back to locked or unlocked as he
    // was.
    bool wasLocked = IsLocked(adam);
    Logic::PersonManager::Upgrade(weak, adam);
    if (wasLocked)
        PersonExtension::Lock(adam);
    else
        Logic::LockExtension::Unlock(adam);
}
}

void FixPeople()
{
    // Summed once, before anybody is changed, and used for all. FixZoe has to run before the pair
    // of Zoe is checked, as that check asks whether the adult is still sealed.
    Earned earned = FindUpgrades();
    for (Person* person : Collection::GetGroup<Person>("person")) FixPerson(person, earned);
    FixWilly();
    FixZoe();
    LockEarlierForm("person_xantos", "person_hermit");
    LockEarlierForm("person_zoe", "person_zoe_teen");
    FixAdam();
}

}
