#pragma once

#include "engine/core/Ref.h"
#include "engine/input/Handlers.h"
#include "rules/managers/Refusal.h"

#include <array>

namespace ThornwakeIsland
{

class PeopleView;
class PersonView;

// The top card of the people stack in the player's hand. Held towards a dial, it shows what would come of it; let go there, the
// person goes to work. A card that isn't taken flies home as it was thrown.
class CardDrag : public Engine::Trackable
{
public:
    static constexpr float dragThreshold = 50;
    static constexpr float peopleScale = 0.8f; // of a held card, so that the place under it is seen

    void ListenTo(PeopleView& people);
    void LateStep(); // each frame, after all else has moved

    // Where a person goes whose card is let go with its middle at this place: to the dial whose handle lies there, or under the finger,
    // elsewhere to the one that it is held towards.
    Logic::Dial DialAt(Engine::Vec2 place, Engine::Vec2 finger) const;

private:
    void OnPeopleDown(Engine::PointerEvent& pointer, PersonView* card);
    void OnPeopleDrag(Engine::PointerEvent& pointer, PersonView* card);
    void OnPeopleUp(Engine::PointerEvent& pointer, PersonView* card);
    void CancelDrag();
    void OnPeopleDrop(); // the card is home, or the person at work

    void Follow(Engine::Node& card) const;
    Logic::Dial Target(const Engine::Node& card) const; // where the held card would go
    void Preview(PersonView& card, Logic::Dial target);
    void EndPreview(PersonView& card);
    Engine::Vec2 ThrowVelocity() const;

    // Where the held card was, and when. The latest few tell how it is thrown.
    struct PositionTime
    {
        Engine::Vec2 position;
        double time;
    };

    Engine::Ref<PeopleView> people;
    Engine::Ref<PersonView> dragCard; // in the hand, or flying home
    bool dragEase = false;            // it flies home
    Engine::Vec2 start, current;      // where the finger took the card, from its middle; and where it is now
    std::array<PositionTime, 10> samples{};
    size_t sampled = 0; // since the press
};

}
