#include "ui/widgets/PeopleButton.h"

#include "engine/draw/Canvas.h"
#include "shell/game/Game.h"

namespace ThornwakeIsland
{

void PeopleButton::UpdateTutorial()
{
    bool mayOpen = Game::TutorialCanOpen("people");
    canvasGroup->Interactable = mayOpen;
    canvasGroup->Alpha = mayOpen;
}

}
