#include "island/people/IdleHands.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/work/Work.h"
#include "shell/game/Game.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/effects/BubbleManagerView.h"

#include <algorithm>

namespace ThornwakeIsland
{

using Data::Collection;

void IdleHands::OnCreate()
{
    people->onDown.Add(this, [this](Engine::PointerEvent&, PersonView*) { Listen(); });
    Logic::Work::OnPeopleAdd.Add(this, [this](const Logic::Work::People&) { Listen(); });
    Logic::Work::OnPeopleRemove.Add(this, [this](const Logic::Work::People&) { Listen(); });
}

void IdleHands::Listen()
{
    silence = 0;
    spoken = 0;
}

static bool DoesAnybodyWait()
{
    return std::ranges::any_of(
        Collection::Assignments(), [](const Data::Assignment* work)
        { return work->Type == Data::AssignmentType::Duration && Logic::LocationExtension::IsReadyForWork(work->Location); });
}

void IdleHands::OnFrame()
{
    constexpr float Patience = 6;
    constexpr int Enough = 3, Waited = 30790, Free = 30791;
    PersonView* card = people->CurrentView();
    if (!card || !Game::IsReady() || GameNavigation::Count()) silence = 0;
    silence += Engine::Time::Delta();
    if (spoken == Enough || silence < Patience * float(spoken + 1)) return;
    silence = 0;
    ++spoken;
    BubbleManagerView::AddBubble(Localization::Get(DoesAnybodyWait() ? Waited : Free), card->Object);
}

}
