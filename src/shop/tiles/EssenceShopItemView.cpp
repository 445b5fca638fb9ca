#include "shop/tiles/EssenceShopItemView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/helpers/ItemExtension.h"
#include "shop/Purchase.h"
#include "shop/packs/CardPackView.h"
#include "shop/tiles/CharacterTile.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

Data::Person* EssenceShopItemView::Person() const
{
    return Data::Collection::GetObject<Data::Person>(m_CostGain->GainId.View());
}

void EssenceShopItemView::Refresh()
{
    if (!m_CostGain || !m_CostGain->CostItemModifier) return;
    constexpr int Welcome = 541, ThreeCards = 42806;
    tile->SetModel(Person());
    int price = int(std::abs(m_CostGain->CostItemModifier->Current));
    int stock = Logic::ItemExtension::Available(m_CostGain->CostItemModifier->Item);
    canBuy = stock >= price;
    essenceImage->Object->SetAnchors({0, 0}, {canBuy ? 1 : float(stock) / float(price), 1});
    essenceText->SetText(fmt::format("{}/{}", std::min(stock, price), price));
    priceText->SetText(Localization::Get(canBuy ? Welcome : ThreeCards));
    button->Object->Get<Image>()->Picture = Sprites::Get(canBuy ? "button" : "card");
}

void EssenceShopItemView::Clear()
{
    ShopTile::Clear();
    tile->Clear();
}

void EssenceShopItemView::OnBuyClick()
{
    if (!TakeClick()) return;
    Sound::Play("button_click");
    if (canBuy)
        ShopManager::TryToPay(m_CostGain);
    else if (CardPackView::instance)
        CardPackView::instance->Show(); // essence is won there
}

void EssenceShopItemView::HandleCostGain(Logic::CostGain* bought)
{
    WelcomeSurvivor(*bought, tile->characterContainer);
}

}
