#include "settings/ResetProgressView.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float ResetHeight = 260;
static constexpr int FIRST_DIALOG = 785; // and the next two

void ResetProgressView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    Localization::OnUpdate.Add(this, &ResetProgressView::UpdateTexts);
}

void ResetProgressView::UpdateTexts()
{
    description->SetText(Localization::Get(FIRST_DIALOG + confirmations));
    kettle->SetActive(confirmations == 1);
    answers->SetActive(confirmations < 2);
}

void ResetProgressView::Show()
{
    confirmations = 0;
    yesses = SingleTaps();
    UpdateTexts();
    Grow(ResetHeight);
}

void ResetProgressView::OnYesClick()
{
    if (confirmations == 2 || !yesses.Take()) return; // the second question comes below the same finger
    ++confirmations;
    UpdateTexts();
    if (confirmations == 2) Game::ResetProgress({this, &ResetProgressView::Hide});
}

// There is no way back from an island that is being cleared.
void ResetProgressView::OnNavigation(Node* view)
{
    if (view != Object) return;
    confirmations < 2 ? Hide() : GameNavigation::Blocked();
}

}
