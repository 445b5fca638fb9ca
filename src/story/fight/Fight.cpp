#include "story/fight/Fight.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "services/analytics/AnalyticsManager.h"
#include "story/ChoiceHandler.h"
#include "story/StoryReader.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Logic;

static StoryElement FirstElement(const StoryElement& parent)
{
    return parent.At(parent.Node.find_child([](const pugi::xml_node& child) { return child.type() == pugi::node_element; }));
}

void Fight::Interpret(StoryReader& reader, StoryWriter&, ChoiceHandler& handler)
{
    if (LockExtension::IsBlacklisted(reader.story->Location)) return reader.End();

    auto fight = std::make_shared<Fight>();
    fight->storyReader = reader;
    fight->telling = reader.telling;
    fight->attack = fight->escape = std::make_shared<StoryChoice>();
    fight->location = reader.story->Location;
    for (Data::Person* person : reader.story->People)
        if (person && std::ranges::find(fight->people, person) == fight->people.end()) fight->people.push_back(person);
    for (const pugi::xml_node& node : fight->telling.Node.children())
    {
        std::string_view name = node.name();
        StoryElement child = fight->telling.At(node);
        if (name == "enemy") fight->enemy.emplace(child);
        if (name == "win") fight->win = FirstElement(child);
        if (name == "lose") fight->lose = FirstElement(child);
        if (name != "choice") continue;
        auto choice = handler.Create(fight->telling, node, nullptr);
        if (choice->HasFlag(ChoiceType::Escape)) fight->escape = choice;
        if (choice->HasFlag(ChoiceType::Continue)) fight->attack = choice;
    }

    if (!fight->enemy || !fight->win || !fight->lose || !fight->location)
    {
        Engine::Log::Error("the fight of " + reader.story->Id.Value() + " lacks its enemy, an outcome or a place: the story ends");
        LocationExtension::RemoveStory(reader.story->Location, reader.story);
        return reader.End();
    }
    // Won before the program ended, with its page still to be read.
    if (fight->enemy->Dead() && fight->enemy->energy.Max > 0) return reader.Read(fight->win);
    onFightStart.Raise(fight);
}

float Fight::RollForPeople() const
{
    float sum = 0;
    for (Data::Person* person : people)
        if (const Data::Skill* skill = PersonExtension::FindSkill(person, Data::SkillType::Fight);
            skill && !BaseExtension::IsEmpty(person->Energy))
            sum += skill->Current();
    return sum;
}

FightState Fight::Start()
{
    totalHealth = totalAttack = 0;
    for (const Data::Person* person : people)
    {
        totalHealth += person->Energy ? person->Energy->Current() : 0;
        if (const Data::Skill* skill = PersonExtension::FindSkill(person, Data::SkillType::Fight)) totalAttack += skill->Current();
    }
    return {.enemySkill = RollForEnemies(), .peopleSkill = RollForPeople()};
}

void Fight::SendEvent(bool isEscape, bool isWon) const
{
    auto isThere = [](const Data::Person* person) { return !LockExtension::IsSealed(person); };
    AnalyticsManager::FightEnd({
        .Enemy = enemy->person ? enemy->person->Id.View() : "",
        .Outcome = isEscape ? "escape"
                   : isWon  ? "win"
                            : "lose",
        .EnemyAttack = std::max(enemy->Power(), 1.0f),
        .EnemyHealth = enemy->energy.Max,
        .EnemyHitChance = std::trunc(enemy->Roll() * 100),
        .Fighters = double(people.size()),
        .Survivors = double(std::ranges::count_if(Data::Collection::GetGroup<Data::Person>("person"), isThere)),
        .FightersAttack = std::nearbyint(totalAttack),
        .FightersHealth = std::nearbyint(totalHealth),
        .Tier = double(enemy->tier),
        .Level = double(enemy->level),
    });
}

FightState Fight::Attack()
{
    FightState state{.enemySkill = RollForEnemies(), .peopleSkill = RollForPeople(), .roll = Engine::Random::Shared().Value()};
    state.attackPeopleWin = state.roll > enemy->Roll();
    state.attackEnemyWin = !state.attackPeopleWin;
    Data::EnergyModifier damage;
    if (state.attackPeopleWin)
    {
        damage.Current = -state.peopleSkill;
        enemy->TakeDamage(damage);
    }
    else
    {
        damage.Current = -std::max(state.enemySkill, 1.f);
        for (Data::Person* person : people)
            if (!BaseExtension::IsEmpty(person->Energy)) PersonExtension::Add(person, damage);
    }
    state.fightPeopleWin = enemy->Dead();
    state.fightEnemyWin = std::ranges::all_of(people, [](const Data::Person* person) { return BaseExtension::IsEmpty(person->Energy); });
    if (storyReader) storyReader->Save(telling);
    return state;
}

}
