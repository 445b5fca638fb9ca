#include "shop/tiles/ValuePackShopItem.h"

#include "content/records/people/Person.h"
#include "engine/letters/Label.h"
#include "shop/DialogNewCharacterUnlocked.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/ValuePackData.h"
#include "shop/tiles/CharacterTile.h"

namespace ThornwakeIsland
{

void ValuePackShopItem::OnCreate()
{
    instance = this;
    Object->SetActive(false);
}

void ValuePackShopItem::UpdateContent(ValuePackData* pack)
{
    Data::Person* person = pack ? pack->Person() : nullptr;
    Object->SetActive(person);
    data = person ? pack : nullptr;
    if (!person) return tile->Clear();
    tile->SetModel(person);
    bundleTitleText->SetText(pack->BundleTitle());
    bundleDescriptionText->SetText(pack->BundleDescription());
    buyButton->Show(pack->Sku(), pack->FullPriceSku(), pack->Discount());
}

void ValuePackShopItem::OnBuyClick()
{
    if (data) onBuy.Raise(*data);
}

void ValuePackShopItem::OnMoreClick()
{
    if (data) onMore.Raise(*data);
}

void ValuePackShopItem::StartBuyAnimation(Data::Person* person)
{
    DialogNewCharacterUnlocked::Animate(person, tile->characterContainer);
}

}
