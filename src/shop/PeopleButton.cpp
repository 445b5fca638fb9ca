#include "shop/PeopleButton.h"

#include "shop/ShopView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

void PeopleButton::OnClick()
{
    if (ShopView* shop = GameMember::Find<ShopView>()) shop->Open(Data::ShopItemType::Person);
}

}
