#include "shop/packs/CardPackView.h"

#include "rules/garden/GardenHelper.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/packs/CardPackAnimation.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

void CardPackView::OnCreate()
{
    PackView::OnCreate();
    instance = this;
    GameMember::Join(Place::CardPack, this);
}

int CardPackView::Price() const
{
    return GlobalSettings::GetValue(GlobalSettings::CARD_PACK_COST);
}

void CardPackView::Take()
{
    std::vector<Logic::CardInfo> pack = Logic::GardenHelper::CreateCardPack(false);
    Logic::GardenHelper::OpenCardPackFromStore(pack);
    cards->SetReward(pack);
}

}
