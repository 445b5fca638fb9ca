#include "tutorial/TutorialGate.h"

#include "engine/draw/Canvas.h"
#include "tutorial/TutorialView.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

void TutorialGate::OnStart()
{
    TutorialView::OnTutorialUpdate.Add(this, &TutorialGate::Refresh);
    Refresh();
}

void TutorialGate::Refresh()
{
    bool mayOpen = Game::TutorialCanOpen(id);
    canvasGroup->Interactable = canvasGroup->CatchesInput = mayOpen;
    canvasGroup->Alpha = mayOpen;
}

}
