#pragma once

#include "content/groups/NavigatableGroup.h"
#include "island/people/PersonInteractionEvent.h"
#include "ui/motion/PersonAnimation.h"
#include "ui/views/GroupView.h"

#include <map>
#include <vector>

namespace Engine
{
class Canvas;
}

namespace ThornwakeIsland::Data
{
class Base;
class Bird;
class Location;
class Person;
}

namespace ThornwakeIsland
{

class PeopleIndicator;
class PersonView;

// The stack of cards of those who are free to work. The top card can be picked up and thrown at a dial: CardDrag listens, moves
// the card and hands out the work. People who leave are sucked into the place where they go, and come flying back from it.
class PeopleView : public SelectableGroupView<Data::Person, PersonView>
{
public:
    // Set by the scene.
    Engine::Canvas* canvas = nullptr;
    PeopleIndicator* groupControls = nullptr;

    // What happens to the top card. OnCancel: it is taken out of the player's hand, or away while it flies back from a throw.
    PersonInteractionEvent onDown, onDrag, onUp;
    Engine::Event<> OnCancel;
    Engine::Event<> OnPeopleCleared; // at each layout that finds nobody

    PersonView* CurrentView() const override { return topView; }
    Data::Person* CurrentModel() const override { return viewGroup.CurrentModel(); }
    Data::NavigatableGroup<Data::Person>& Group() { return viewGroup; } // whose cards are in the stack
    int Current() const { return viewGroup.CurrentIndex(); }
    int Total() const { return viewGroup.Count(); }

    // The second card, which is seen only while the top card is away from the stack.
    bool ShowBottomCard() const { return showBottomCard; }
    void SetShowBottomCard(bool show);

    void CycleLeft();
    void CycleRight();
    void CycleTo(Data::Person* person); // nothing happens when they aren't in the stack

    // Lets newly won birds fly in, four of them to be seen. They come from that place, or from nowhere.
    void AnimateBirds(const std::vector<Data::Bird*>& birds, Engine::Node* from, float delay);

    void Kill(); // tires the top person to death, for developers

    void Init() override;
    void Load() override;
    void Unload();
    void Refresh() override { shouldRefresh = true; } // in this frame's late step

    void OnCreate() override;
    void OnResize() override;
    void OnLateFrame() override;

private:
    using Change = Data::GroupChange<Data::Person>;

    void OnPeopleLoad(const Change& change);
    void OnPeopleChange(const Change& change);
    void OnSelected(Data::Person* person);
    void OnObjectAdded(Data::Base* object);
    void OnObjectRemoved(Data::Base* object);
    void OnObjectChanged(Data::Base* object);
    void Recount() { modelGroup.TryToNotifyChange(); }

    void OnCardDown(Engine::PointerEvent& pointer, PersonView* view);
    void OnCardDrag(Engine::PointerEvent& pointer, PersonView* view);
    void OnCardUp(Engine::PointerEvent& pointer, PersonView* view);
    void TakeAway(); // the card that is away

    // People who are on their way, seen or not. Those who leave or come again in the meantime turn back.
    void FlyIn(Data::Person* person, Engine::Node* from, float delay, float moveSeconds, float scaleSeconds);
    void ComeUnseen(Data::Person* person, float seconds);
    void Leave(Data::Person* person);
    PersonAnimation& SetOut(Data::Person* person, PersonAnimationType type, PersonView* card);
    Engine::Routine Arrive(Data::Person* person, float seconds);
    Engine::Routine Vanish(Data::Person* person, Engine::Vec2 place);
    void EndFlight(Data::Person* person);
    void CancelFlight(Data::Person* person);

    void Layout();
    void Arrange();
    PersonView* MakeCard(Data::Person* person);
    void Drop(PersonView*& view); // back to the pool

    std::map<Data::Person*, PersonAnimation> animations; // who is on their way
    PersonView* dragingView = nullptr;                   // away from the stack: in the player's hand, or flying back from a throw
    PersonView* topView = nullptr;
    PersonView* bottomView = nullptr;
    Data::Group<Data::Person> modelGroup; // everybody; visible are those who are free
    Data::NavigatableGroup<Data::Person> viewGroup;
    bool showBottomCard = false;
    bool shouldRefresh = false;
};

}
