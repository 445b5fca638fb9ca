#include "ui/widgets/PeopleButton.h"

#include "shell/game/Game.h"
#include "shop/ShopView.h"

namespace ThornwakeIsland
{

void PeopleButton::OnClick()
{
    if (ShopView* shop = Game::ShopView()) shop->Open(Data::ShopItemType::Person);
}

}
