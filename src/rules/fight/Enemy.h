#pragma once

#include "content/reading/StoryElement.h"
#include "content/records/Amount.h"
#include "content/records/Modifier.h"

#include <optional>
#include <string>

namespace ThornwakeIsland::Data
{
class Person;
}

namespace ThornwakeIsland
{

struct EnemySettings;

// The opponent of a fight, made to the measure of the player's castaways when the fight is first read. From then on the story
// keeps its numbers: whoever comes back meets it as hurt as it was.
class Enemy
{
public:
    // Of a fight that is being told: what it makes of the castaways is written into the element.
    explicit Enemy(const StoryElement& element);

    // One that is only shown, before anybody meets it. It has no hit chance, and nothing is written.
    explicit Enemy(const pugi::xml_node& element);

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

    // Puts somebody as strong as that into the <enemy> of a fight that is still to be told.
    static void Write(pugi::xml_node element, const std::string& personId, const EnemySettings& settings);

    // Takes the measure of the castaways again, as long as the story hasn't fixed the numbers.
    void Measure();

private:
    // A number of the element: fixed by the story, or a multiple of what the castaways are worth.
    struct Strength
    {
        float Value = 1;
        int Hits = 1;
        bool IsFixed = false;
    };
    static Strength Read(const pugi::xml_node& element, Data::Amount& amount);

    Text id;
    Strength power, toughness;
    StoryElement node; // where its numbers are kept; null for one that is only shown
};

}
