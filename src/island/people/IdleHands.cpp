#include "island/people/IdleHands.h"

#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/work/Work.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/messages/BubbleManagerView.h"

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

// What there is to say, or 0 while others are at work: then all is well.
static int Complaint()
{
    constexpr int Waited = 30790;
    auto isWaiting = [](const Data::Assignment* work)
    { return work->Type == Data::AssignmentType::Duration && Logic::LocationExtension::IsReadyForWork(work->Location); };
    auto isWorking = [](const Data::Assignment* work) { return !work->People.IsEmpty(); };
    if (std::ranges::any_of(Collection::Assignments(), isWaiting)) return Waited;
    return std::ranges::any_of(Collection::Assignments(), isWorking) ? 0 : Texts::DragMe;
}

void IdleHands::OnFrame()
{
    constexpr float Patience = 6;
    constexpr int Enough = 3;
    PersonView* card = people->CurrentView();
    if (!card || !Game::IsReady() || GameNavigation::Count() || Game::IsTutorialSpeaking()) silence = 0;
    silence += Engine::Time::Delta();
    if (spoken == Enough || silence < Patience * float(spoken + 1)) return;
    silence = 0;
    ++spoken;
    if (int words = Complaint()) BubbleManagerView::AddBubble(Localization::Get(words), card->Object);
}

}
