#include "ui/widgets/PeopleButton.h"

#include "engine/draw/Canvas.h"
#include "shell/game/Game.h"
#include "shop/ShopView.h"
#include "tutorial/TutorialView.h"

namespace ThornwakeIsland
{

void PeopleButton::OnStart()
{
    TutorialView::OnTutorialUpdate.Add(this, &PeopleButton::UpdateTutorial);
    UpdateTutorial();
}

void PeopleButton::UpdateTutorial()
{
    bool mayOpen = Game::TutorialCanOpen("people");
    canvasGroup->Interactable = mayOpen;
    canvasGroup->Alpha = mayOpen;
}

void PeopleButton::OnClick()
{
    if (ShopView* shop = Game::ShopView()) shop->Open(Data::ShopItemType::Person);
}

}
