#include "app/Player.h"

#include "content/records/Assignment.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/Screen.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "engine/input/ScrollView.h"
#include "island/build/BuildCategoryView.h"
#include "island/labor/LaborView.h"
#include "island/people/PeopleIndicator.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/LocationManager.h"
#include "shop/MissingView.h"
#include "story/StoryBook.h"
#include "story/StoryManager.h"
#include "story/StoryReader.h"
#include "story/fight/FightView.h"
#include "story/logbook/LogbookButton.h"
#include "story/logbook/LogbookView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/stats/PersonSlotStatView.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/HoldButton.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Logic::Dial;

// ---- What is to be done ----

template<class T> static bool Takes(Data::Location* place, Data::Person* person)
{
    auto* own = As<T>(place);
    return own && !Logic::LocationManager<T>::Instance()->Refuse(own, person);
}

// The place's card in its dial, or null.
template<class T> static Node* CardOf(const AnyDialView& dial, Data::Location* place)
{
    for (auto* card : dial.Object->AllBelow<ContainerView<T>>())
        if (card->Model() == place) return card->Object;
    return nullptr;
}

static Node* CardOf(const AnyDialView& dial, Data::Location* place)
{
    switch (Logic::DialOf(place))
    {
    case Dial::Explore: return CardOf<Data::Explore>(dial, place);
    case Dial::Forage: return CardOf<Data::Forage>(dial, place);
    case Dial::Build: return CardOf<Data::Build>(dial, place);
    case Dial::Labor: return CardOf<Data::Labor>(dial, place);
    case Dial::None: return nullptr;
    }
    return nullptr;
}

// Whether the player could choose it now. Pirates and their like may have sailed on, and their place stays open.
static bool IsOnShow(Data::Location* place)
{
    const AnyDialView* dial = GameMember::DialAt(Logic::DialOf(place));
    const Node* card = dial ? CardOf(*dial, place) : nullptr;
    return card && card->IsActive();
}

static bool CanGo(Data::Person* person, Data::Location* place)
{
    return place && !Logic::LockExtension::IsLocked(place) &&
           (Takes<Data::Explore>(place, person) || Takes<Data::Forage>(place, person) || Takes<Data::Build>(place, person) ||
            Takes<Data::Labor>(place, person)) &&
           IsOnShow(place);
}

Routine Player::Play()
{
    for (;;)
    {
        co_await Wait(0.25f);
        if (!Game::IsReady()) continue;
        if (FightView::IsShown())
        {
            co_await Tap(FightView::instance->attack->Object);
            continue;
        }
        if (LogbookView::IsShown())
        {
            co_await AnswerStory();
            continue;
        }
        for (const auto& [name, places] : Orders(orders))
        {
            auto* person = Collection::GetObject<Data::Person>(name);
            if (!person || !Logic::PersonExtension::IsAvailable(person) || Logic::PersonExtension::IsDead(person)) continue;
            Data::Location* seat = person->Assignment ? person->Assignment->Location : nullptr;
            if (seat && !Is<Data::Labor>(seat)) continue;
            for (const std::string& id : places)
            {
                auto* place = Collection::GetObject<Data::Location>(id);
                if (seat && seat == place) break;
                if (!CanGo(person, place)) continue;
                if (GameNavigation::Count()) GameNavigation::Back(); // closes an offer that is in the way
                if (seat)
                    co_await CallBack(person, seat);
                else
                    co_await Send(person, place);
                Count(person, place);
                break;
            }
        }
    }
}

// A few tries are usual: cards fly, and dials open. After many, something on the screen must be in the way.
void Player::Count(const Data::Person* person, const Data::Location* place)
{
    constexpr int Many = 12;
    int& missed = attempts[person->Id.Value()];
    missed = person->Assignment && person->Assignment->Location == place ? 0 : missed + 1;
    if (missed == Many) Log::Error(person->Id.Value() + " doesn't get to " + place->Id.Value() + ", which would take them");
}

// ---- Stories ----

// A page's buttons in their order. One that can't be taken leaves the page as it is; then it is the next one's turn.
Routine Player::AnswerStory()
{
    if (MissingView::instance && MissingView::instance->IsVisible()) GameNavigation::Back(); // the last answer couldn't be paid
    const StoryBook* book = StoryManager::instance->Current();
    std::string page = book && book->Reader() ? book->Reader()->telling.Node.attribute("id").value() : "";
    std::vector<LogbookButton*> buttons = LogbookView::instance->Object->AllBelow<LogbookButton>();
    std::erase_if(buttons, [](const LogbookButton* button) { return !button->Object->IsShown(); });
    if (buttons.empty()) co_return;
    auto answer = answers.find(page);
    size_t chosen = answer == answers.end() ? tries++ % buttons.size() : size_t(answer->second) - 1;
    co_await Tap(buttons.at(chosen)->Object);
    co_await Wait(0.5f);
}

// ---- How it is done ----

static bool CanReach(const Node& node)
{
    try
    {
        Onlooker().Reach(node);
        return true;
    }
    catch (const std::exception&)
    {
        return false;
    }
}

Routine Player::Tap(Ref<Node> node)
{
    if (!node || !CanReach(*node)) co_return;
    Pointers& pointers = Stage::Current()->pointers;
    Vec2 at = Onlooker().Middle(*node);
    pointers.Post(Pointers::Kind::Press, at);
    pointers.Post(Pointers::Kind::Release, at);
    co_await Wait(0.1f);
}

Routine Player::Drag(Ref<Node> node, Vec2 way)
{
    constexpr int Frames = 15, Rest = 6; // a moment above the target, so that nothing is thrown
    if (!node || !CanReach(*node)) co_return;
    Pointers& pointers = Stage::Current()->pointers;
    Vec2 from = Onlooker().Middle(*node), step = way * (Screen::PixelsPerUnit() / Frames);
    pointers.Post(Pointers::Kind::Press, from);
    for (int i = 1; i <= Frames + Rest; ++i)
    {
        co_await NextFrame();
        pointers.Post(Pointers::Kind::Move, from + step * float(std::min(i, Frames)));
    }
    co_await NextFrame();
    pointers.Post(Pointers::Kind::Release, from + step * float(Frames));
    co_await Wait(0.1f);
}

Routine Player::Choose(Data::Location* place)
{
    AnyDialView* dial = GameMember::DialAt(Logic::DialOf(place));
    BasicHandleView& handle = *dial->HandleView();
    if (handle.Model() == place) co_return;
    if (!dial->IsOpen())
    {
        co_await Tap(handle.AnimationTarget()); // its icon: there may be buttons beside it
        co_await Wait(1.5f);
    }
    for (int steps = 0; steps < 20 && handle.Model() != place && !LogbookView::IsShown() && !FightView::IsShown(); ++steps)
    {
        Node* card = CardOf(*dial, place);
        if (!card) break;
        auto* page = card->GetAbove<BuildCategoryView>();
        auto* workshop = card->Get<LaborView>();
        if (workshop) card = workshop->icon->Object; // in its middle somebody sits
        if (page && !card->IsShown())
            co_await Tap(page->tab->Object);
        else if (CanReach(*card))
            co_await Tap(card);
        else
        {
            Vec2 way = card->WorldPosition() * -1, most = Screen::DesignSize() * 0.3f;
            auto* list = card->GetAbove<ScrollView>();
            co_await Drag(list ? list->Object : dial->Object, {std::clamp(way.X, -most.X, most.X), std::clamp(way.Y, -most.Y, most.Y)});
        }
        co_await Wait(0.5f);
    }
    if (dial->IsOpen()) GameNavigation::Back(dial->Object);
    co_await Wait(1);
}

Routine Player::Pick(Data::Person* person)
{
    PeopleView& people = *GameMember::Find<PeopleView>();
    for (int steps = people.Total(); steps > 0 && people.CurrentModel() != person; --steps)
    {
        co_await Tap(people.groupControls->right->Object);
        co_await Wait(0.2f);
    }
}

Routine Player::Send(Data::Person* person, Data::Location* place)
{
    co_await Choose(place);
    co_await Pick(person);
    PeopleView& people = *GameMember::Find<PeopleView>();
    BasicHandleView& handle = *GameMember::DialAt(Logic::DialOf(place))->HandleView();
    if (people.CurrentModel() != person || handle.Model() != place) co_return; // something came between
    Node* card = people.CurrentView()->Object;
    co_await Drag(card, handle.Object->WorldPosition() - card->WorldPosition());
}

// Somebody in a workshop is called back by a tap on the arrow of their seat.
Routine Player::CallBack(Data::Person* person, Data::Location* place)
{
    co_await Choose(place);
    for (auto* seat : GameMember::DialAt(Dial::Labor)->HandleView()->Object->AllBelow<PersonSlotStatView>())
        if (seat->Model() == person) co_return co_await Tap(seat->button->Object);
}

}
