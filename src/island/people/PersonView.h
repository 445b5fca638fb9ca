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

// A person's card: name, figure, energy and skills. While it is held over a place, it shows which
// skill counts there, or what would change in that person.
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

    // For those who move the card. They are called for a press only when the tutorial lets this person
    // go, and then for its whole course; onLost comes in place of onUp when the finger is taken away.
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
    void PlayChanges();   // the changes that the player hasn't seen yet, and forgets them
    void ShowOldValues(); // the values before those changes
    void PreviewItem(const Data::Item* item);

    ThornwakeIsland::CharacterView* characterView = nullptr;
    Data::Location* potentialDropLocation = nullptr;
    bool isHeld = false; // since a press that the tutorial allowed
};

}
