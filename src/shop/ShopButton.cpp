#include "shop/ShopButton.h"

#include "shop/ShopView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

void ShopButton::OnClick()
{
    if (ShopView* shop = GameMember::Find<ShopView>()) shop->Open(Data::ShopItemType::Gem);
}

}
