#include "shop/ShopButton.h"

#include "engine/draw/Canvas.h"
#include "shell/game/Game.h"
#include "shop/ShopView.h"
#include "tutorial/TutorialView.h"

namespace ThornwakeIsland
{

void ShopButton::OnStart()
{
    TutorialView::OnTutorialUpdate.Add(this, &ShopButton::UpdateTutorial);
    UpdateTutorial();
}

void ShopButton::UpdateTutorial()
{
    bool mayOpen = Game::TutorialCanOpen("shop");
    canvasGroup->Interactable = mayOpen;
    canvasGroup->Alpha = mayOpen;
}

void ShopButton::OnClick()
{
    if (ShopView* shop = Game::ShopView()) shop->Open(Data::ShopItemType::Gem);
}

}
