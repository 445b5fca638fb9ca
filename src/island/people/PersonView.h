#pragma once

#include "engine/core/Action.h"
#include "engine/core/Maths.h"
#include "engine/input/Handlers.h"
#include "ui/views/ContainerView.h"

#include <vector>

namespace Engine
{
class ClipPlayer;
class Image;
class Label;
}

namespace ThornwakeIsland::Data
{
class Item;
class Location;
class Person;
}

namespace ThornwakeIsland
{

class CharacterView;
class ChargeView;
class EnergyView;
class SkillListView;

// Somebody's card: who they are, how they look, how tired they are and what they can do. Whoever holds it over a place sees
// which skill counts there, or what would change in them.
class PersonView : public ContainerView<Data::Person>, public Engine::PressHandler, public Engine::DragHandler
{
public:
    using Hand = Engine::Action<Engine::PointerEvent&, PersonView*>;

    // Set by the template.
    Engine::Image* back = nullptr; // takes the touches
    Engine::Label* personName = nullptr;
    Engine::Node* characterContainer = nullptr;
    EnergyView* energyView = nullptr;
    ChargeView* chargeView = nullptr; // of those who don't stay
    SkillListView* skillListView = nullptr;
    Engine::ClipPlayer* animation = nullptr;
    std::vector<Engine::Node*> effects; // what some clips switch on; another person starts without it

    // Who moves the card. They hear of a press only when the tutorial lets this person go, and then of its whole course; onLost
    // comes in place of onUp when the finger is taken away.
    Hand onDown, onDrag, onUp, onLost;
    void LetGo(); // of all four

    Engine::Vec2 dragVelocity; // with which it was thrown, units a second

    bool Interact() const;
    void SetInteract(bool on);
    ThornwakeIsland::CharacterView* CharacterView() const { return characterView; }

    // Shows what a place would do with this person, or nothing for null.
    void SetPotentialDrop(Data::Location* location);

    void Init() override;
    void Refresh() override;
    void Clear() override;

    void OnPointerDown(Engine::PointerEvent& pointer) override;
    void OnPointerUp(Engine::PointerEvent& pointer) override;
    void OnPointerLost(Engine::PointerEvent& pointer) override;
    void OnDrag(Engine::PointerEvent& pointer) override;

protected:
    void OnModelChange() override;

private:
    void PlayChanges();   // those that nobody has seen yet, and forgets them
    void ShowOldValues(); // from before them
    void PreviewItem(const Data::Item* item);

    ThornwakeIsland::CharacterView* characterView = nullptr;
    Data::Location* potentialDropLocation = nullptr;
    bool isHeld = false; // since a press that the tutorial allowed
};

}
