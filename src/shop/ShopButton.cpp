#include "shop/ShopButton.h"

#include "shell/game/Game.h"
#include "shop/ShopView.h"

namespace ThornwakeIsland
{

void ShopButton::OnClick()
{
    if (ShopView* shop = Game::ShopView()) shop->Open(Data::ShopItemType::Gem);
}

}
