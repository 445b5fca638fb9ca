#pragma once

#include "content/records/Amount.h"
#include "content/records/Modifier.h"
#include "story/StoryElement.h"

#include <optional>
#include <string_view>

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

// The opponent of a fight, made to the measure of the player's castaways when the fight is first read. From then on the story
// keeps its numbers: whoever comes back meets it as hurt as it was.
class Enemy
{
public:
    // Of a fight that is being told.
    explicit Enemy(const StoryElement& element);

    // Of the first fight in a story's text, to be shown before anybody meets it; it has no hit chance. None without a fight.
    static std::optional<Enemy> Find(std::string_view telling);

    Data::Person* person = nullptr; // whose look and name it has; null when nobody is called so
    Data::Energy energy;            // how much it still takes
    Data::Skill skill;              // what one hit of its takes from each fighter
    float rollValue = 0;            // its chance to win an exchange
    int tier = 0;
    int level = 0;

    float Power() const { return skill.Current(); }
    float Toughness() const { return energy.Current(); }
    float Roll() const { return rollValue; }
    bool Dead() const;

    void TakeDamage(const Data::EnergyModifier& modifier);

private:
    Enemy() = default;

    StoryElement node; // where its numbers are kept; null for one that is only shown
};

}
