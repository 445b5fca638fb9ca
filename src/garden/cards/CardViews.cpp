#include "garden/cards/CardViews.h"

#include "content/language/Localization.h"
#include "content/records/Modifier.h"
#include "engine/core/Pool.h"
#include "island/people/PersonBirdView.h"
#include "ui/messages/ToastView.h"
#include "ui/widgets/EssenceItemView.h"

namespace ThornwakeIsland::CardViews
{

using Data::SkillType;
using Engine::Pool;
using Logic::CardInfo;
using Logic::CardType;

Engine::Node* GetCardView(Engine::Record* opened, const CardInfo& card, Engine::Node* parent)
{
    if (card.cardType == CardType::Essence)
    {
        auto* view = Pool::Named("views").Spawn<EssenceItemView>("EssenceItemView", parent);
        view->SetRarity(card.rarityType);
        view->SetModel(As<Data::ItemModifier>(opened));
        return view->Object;
    }
    auto* view = Pool::Named("views").Spawn<PersonBirdView>("PersonBirdView", parent);
    view->SetModel(As<Data::Bird>(opened));
    return view->Object;
}

// The texts of a card, by rarity.
static std::array<int, 3> TextsOf(const CardInfo& card)
{
    if (card.cardType == CardType::Essence) return {485, 486, 487};
    switch (card.birdType)
    {
    case SkillType::Explore: return {472, 474, 475};
    case SkillType::Forage: return {482, 483, 484};
    case SkillType::Build: return {476, 477, 478};
    case SkillType::Fight: return {479, 480, 481};
    default: return {};
    }
}

const std::string& LineOf(const CardInfo& card)
{
    static const std::string None;
    int text = TextsOf(card).at(size_t(card.rarityType));
    return text ? Localization::Get(text) : None;
}

void ShowToasts(std::span<const CardInfo> cards)
{
    float delay = 0;
    for (const CardInfo& card : cards)
    {
        ShowToast(card, delay);
        delay += 0.5f;
    }
}

void ShowToast(const CardInfo& card, float delay)
{
    if (const std::string& line = LineOf(card); !line.empty()) ToastView::AddToastMessageDelayed(line, delay);
}

}
