#pragma once

#include "content/records/Amount.h"
#include "content/records/people/Person.h"

namespace ThornwakeIsland::Data
{

enum class RarityType : int32_t
{
    Common,
    Rare,
    Epic
};

// A bird that helps once and is gone: pigeons explore, kiwis forage, woodpeckers build, cocks fight.
class Bird : public Person
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Bird");

    SkillType Type = SkillType::None;
    RarityType Rarity = RarityType::Common;
    ItemAmount* Points = nullptr;
};

}
