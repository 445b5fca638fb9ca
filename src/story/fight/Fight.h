#pragma once

#include "content/reading/StoryElement.h"
#include "engine/core/Event.h"
#include "rules/fight/Enemy.h"

#include <memory>
#include <vector>

namespace ThornwakeIsland::Data
{
class Location;
}

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryChoice;
class StoryReader;
class StoryWriter;

// How a fight stands after an exchange of blows.
struct FightState
{
    float enemySkill = 0;  // what both sides were worth before it
    float peopleSkill = 0; // of those who still stand
    float roll = 0;        // 0 to 1. The party wins the exchange above the enemy's chance
    bool attackPeopleWin = false;
    bool attackEnemyWin = false;
    bool fightPeopleWin = false; // the enemy is down
    bool fightEnemyWin = false;  // nobody of the party stands any more. Counts first when both sides are down
};

// A fight inside a story: everybody who came to the place against one enemy. In each exchange one side hits the other;
// an enemy that hits, hits them all. FightView leads it exchange by exchange, and in the end tells the reader to read
// `win` or `lose`, or selects `escape`. These branches aren't stored: after a restart the story goes on with the fight.
class Fight
{
public:
    static inline Engine::Event<const std::shared_ptr<Fight>&> onFightStart;

    Engine::Ref<StoryReader> storyReader; // gone with its story
    StoryElement telling;                 // the <fight>
    StoryElement win, lose;
    std::shared_ptr<StoryChoice> attack, escape; // without flags and text when the fight has none
    std::optional<Enemy> enemy;
    std::vector<Data::Person*> people; // each once
    Data::Location* location = nullptr;

    static void Interpret(StoryReader& reader, StoryWriter& writer, ChoiceHandler& handler);

    FightState Start();
    FightState Attack(); // one exchange, with all its consequences

    float RollForEnemies() const { return enemy->Power(); }
    float RollForPeople() const;

    void SendEvent(bool isEscape, bool isWon) const; // tells analytics how it ended

private:
    float totalHealth = 0, totalAttack = 0; // of all fighters at its start
};

}
