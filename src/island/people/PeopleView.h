#pragma once

#include "content/groups/NavigatableGroup.h"
#include "island/people/PersonInteractionEvent.h"
#include "ui/effects/PersonAnimation.h"
#include "ui/views/BasicView.h"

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

// The stack of cards of those who are free to work. The top card can be picked up and thrown at a dial: the game's controller
// listens, moves the card and hands out the work. People who leave are sucked into the place where they go, and come flying
// back from it.
class PeopleView : public BasicView
{
public:
    // Set by the scene.
    Engine::Canvas* canvas = nullptr;
    Engine::Node* containerTransform = nullptr; // where cards lie
    PeopleIndicator* groupControls = nullptr;

    // What happens to the top card. onCancel: it is taken out of the player's hand, or away while it flies back from a throw.
    PersonInteractionEvent onDown, onDrag, onUp, onPersonChange;
    Engine::Event<> onCancel;
    Engine::Event<> OnPeopleCleared; // at each layout that finds nobody

    PersonView* CurrentView() const { return topView; }
    Data::Person* CurrentModel() const { return viewGroup.CurrentModel(); }
    Data::NavigatableGroup<Data::Person>& Group() { return viewGroup; } // whose cards are in the stack
    int Current() const { return viewGroup.CurrentIndex(); }
    int Total() const { return viewGroup.Count(); }

    // The second card, which is seen only while the top card is away from the stack.
    bool ShowBottomCard() const { return showBottomCard; }
    void SetShowBottomCard(bool show);

    void CycleLeft();
    void CycleRight();
    void CycleTo(Data::Person* person); // nothing happens when they aren't in the stack

    // Lets newly won birds fly in, four of them to be seen.
    void AnimateBirds(const std::vector<Data::Bird*>& birds, float delay);

    void Kill(); // tires the top person to death, for developers

    void Init() override;
    void Load();
    void Unload();
    void Refresh() override { shouldRefresh = true; } // in this frame's late step

    void OnCreate() override;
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
    void OnCardDrag(Engine::PointerEvent& pointer, PersonView* view) { onDrag.Raise(pointer, view); }
    void OnCardUp(Engine::PointerEvent& pointer, PersonView* view);
    void OnCardLost(Engine::PointerEvent& pointer, PersonView* view);
    void PutDown();

    Engine::Routine Arrive(Data::Person* person);
    Engine::Routine ArriveUnseen(Data::Person* person, float delay);
    Engine::Routine ArriveBird(Data::Person* bird, float delay);
    Engine::Routine Leave(Data::Person* person);
    PersonAnimation& TakeOff(Data::Person* person, PersonAnimationType type, Engine::Node* from);
    void Land(Data::Person* person);
    void Join(Data::Person* person);
    void CancelFlight(Data::Person* person);

    void Layout();
    void ShowTopCard(Data::Person* person);
    void ShowSecondCard(Data::Person* person);
    void Arrange();
    PersonView* MakeCard(Data::Person* person);
    void Drop(PersonView*& view); // back to the pool

    std::map<Data::Person*, PersonAnimation> animations; // whose cards are flying
    PersonView* dragingView = nullptr;                   // in the player's hand
    PersonView* topView = nullptr;
    PersonView* bottomView = nullptr;
    Data::Group<Data::Person> modelGroup; // everybody; visible are those who are free
    Data::NavigatableGroup<Data::Person> viewGroup;
    bool showBottomCard = false;
    bool shouldRefresh = false;
};

}
