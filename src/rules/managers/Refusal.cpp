#include "rules/managers/Refusal.h"

#include "content/language/Localization.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "shell/game/Game.h"
#include "shop/MissingView.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland::Logic
{

void Refusal::Tell() const
{
    if (AnyDialView* dial = Find(Bounces); dial && dial->HandleView()) dial->HandleView()->BounceBack();
    PersonView* card = Game::PeopleView() ? Game::PeopleView()->CurrentView() : nullptr;
    if (Says && card) BubbleManagerView::AddBubble(Localization::Get(Says), card->Object);
    if (Toast) ToastView::AddToastMessage(Localization::Get(Toast));
    if (Missing) MissingView::Show(Missing);
}

}
