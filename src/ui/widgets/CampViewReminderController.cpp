#include "ui/widgets/CampViewReminderController.h"

#include "content/records/game/Tutorial.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Button.h"
#include "rules/helpers/LocationExtension.h"

namespace ThornwakeIsland
{

using namespace Engine;

static bool IsTutorialOn()
{
    const Data::Tutorial* tutorial = Data::Collection::Tutorial();
    return !tutorial || tutorial->Enabled;
}

void CampViewReminderController::OnStart()
{
    if (IsTutorialOn()) Run(WaitForTutorial());
}

Routine CampViewReminderController::WaitForTutorial()
{
    Enable(false);
    co_await While(&IsTutorialOn);
    Enable(true);
}

void CampViewReminderController::Enable(bool on)
{
    graphic->SetEnabled(on);
    button->Interactable = on;
}

void CampViewReminderController::ShowReminder()
{
    if (!down && Logic::LocationExtension::IsBuilt("build_campfire")) Fade(1); // it floats above the fire
}

void CampViewReminderController::HideReminder()
{
    Fade(0);
}

void CampViewReminderController::MoveDown()
{
    if (IsTutorialOn()) return;
    down = true;
    HideReminder();
}

void CampViewReminderController::MoveUp()
{
    if (IsTutorialOn()) return;
    down = false;
    ShowReminder();
}

void CampViewReminderController::Fade(float alpha)
{
    if (IsTutorialOn()) return;
    graphic->CatchesInput = alpha > 0;
    Tweens::Kill(graphic);
    Tweens::Fade(graphic, alpha, 0.3f);
}

}
