#include "shop/packs/CardPackAnimation.h"

#include "content/language/Localization.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/garden/GardenHelper.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using Data::SkillType;
using Logic::CardInfo;
using Logic::CardType;

Engine::Sprite* CardPackAnimation::FaceOf(const CardInfo& card) const
{
    if (card.cardType == CardType::Essence) return spriteEssence;
    switch (card.birdType)
    {
    case SkillType::Explore: return spritePigeon;
    case SkillType::Forage: return spriteKiwi;
    case SkillType::Build: return spriteWoodpecker;
    case SkillType::Fight: return spriteRooster;
    default: return nullptr;
    }
}

static std::string NameOf(const CardInfo& card)
{
    if (card.cardType == CardType::Bird) return Localization::Get(Logic::GardenHelper::TitleOf(card.birdType));
    return fmt::format("+{}", int(Logic::GardenHelper::Settings().essenceReward.at(size_t(card.rarityType))));
}

void CardPackAnimation::SetReward(std::span<const CardInfo> cards)
{
    for (size_t place = 0; place < cards.size() && place < images.size(); ++place)
    {
        images[place]->Override = FaceOf(cards[place]);
        images[place]->SetNativeSize();
        corners[place]->Override = rarities.at(size_t(cards[place].rarityType));
        names[place]->SetText(NameOf(cards[place]));
    }
}

}
