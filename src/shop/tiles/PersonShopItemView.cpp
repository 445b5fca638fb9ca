#include "shop/tiles/PersonShopItemView.h"

#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "shop/Purchase.h"
#include "shop/tiles/CharacterTile.h"
#include "shop/tiles/PriceLabel.h"

namespace ThornwakeIsland
{

using namespace Engine;

Node* PersonShopItemView::AnimationTarget() const
{
    return (resourceButton->Object->IsActive() ? resourceButton : moneyButton)->Object;
}

Data::Person* PersonShopItemView::Person() const
{
    return m_CostGain ? Data::Collection::GetObject<Data::Person>(m_CostGain->GainId.View()) : nullptr;
}

void PersonShopItemView::Refresh()
{
    constexpr int TakeOnFor = 46089;
    if (!m_CostGain) return Log::Error("NO COST GAIN");
    tile->SetModel(Person());
    bool isProduct = m_CostGain->HasSKU();
    moneyButton->Object->SetActive(isProduct);
    resourceButton->Object->SetActive(!isProduct);
    if (isProduct)
        moneyText->Show(m_CostGain->Sku.View());
    else
        resourceText->SetText(WritePrice(*m_CostGain, TakeOnFor));
}

void PersonShopItemView::Clear()
{
    ShopTile::Clear();
    tile->Clear();
}

void PersonShopItemView::OnBuyClick()
{
    if (!TakeClick()) return;
    Sound::Play("rush_button_click");
    BuyFromShop(*model);
}

void PersonShopItemView::HandleCostGain(Logic::CostGain* bought)
{
    SetEnableBuying(false);
    WelcomeSurvivor(*bought, tile->characterContainer);
}

}
