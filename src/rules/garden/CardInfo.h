#pragma once

#include "content/records/people/Bird.h"

#include <string>

namespace ThornwakeIsland::Logic
{

enum class CardType
{
    Bird,
    Essence
};

// What a card from a garden, or from a bought pack, holds.
struct CardInfo
{
    Data::RarityType rarityType = Data::RarityType::Common;
    CardType cardType = CardType::Bird;
    Data::SkillType birdType = Data::SkillType::None;

    std::string ToString() const;

    friend bool operator==(const CardInfo&, const CardInfo&) = default;
};

}
