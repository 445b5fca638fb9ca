#pragma once

#include "content/records/Modifier.h"
#include "rules/wants/TriggeredWant.h"

#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace pugi
{
class xml_node;
}

namespace ThornwakeIsland::Data
{
class Location;
}

namespace ThornwakeIsland::Logic
{

// The effects of a rule. They run one after the other, each seeing what those before it did. One that fails throws and ends
// the run; what was done stays done.
class Gain
{
public:
    Gain() = default;
    explicit Gain(const pugi::xml_node& gain); // its children are the effects

    void Apply(Data::Base* origin) const;

    // The first <gain> of a text, else its first <init>. That of a want is read once and stays with it.
    static void Parse(std::string_view xml, Data::Base* origin);
    static void Parse(const TriggeredWant& triggered);

    // Conditions and effects that stand alone, as documents that can be read.
    static std::string WrapInCheck(std::string_view conditions);
    static std::string WrapInGain(std::string_view effects);

    // Whether what is unlocked is marked as new. Not while a new game gets what it starts with.
    static inline bool IsNew = true;

    // Lets the views that show these objects show them anew, each after what it still has to play. Not while a new game is made.
    static void Refresh(const std::vector<Data::Base*>& changed);

    // The order that the running want gives to the stories which it starts: those with less are told first. -1 while no want runs.
    static float Progress() { return progress; }

    // What a text would do to people or buildings, without doing it. Choices by chance aren't looked into, and what can't be
    // read ends the search.
    static std::vector<Data::EnergyModifier> FindEnergyModifiers(std::string_view xml);
    static std::vector<Data::SkillModifier> FindSkillModifiers(std::string_view xml);
    // Bonuses on times ("durationModifier") or prices ("itemAmountModifier"), with what they pick now.
    struct Bonus
    {
        float PercentMax;
        std::vector<Data::Base*> Picked;
    };
    static std::vector<Bonus> FindBonuses(std::string_view xml, std::string_view effect);
    static std::vector<Data::Location*> FindUpgrade(std::string_view xml); // from and to of the first one, or nothing

private:
    std::vector<std::function<void(Data::Base* origin)>> effects;

    static inline float progress = 0;
};

}
