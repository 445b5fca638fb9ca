#pragma once

#include "engine/input/Handlers.h"
#include "engine/input/Touches.h"

#include <vector>

namespace Engine
{

class Component;

// Turns fingers and mouse into the calls of the handlers. Window, scripts and tests post what the device reports; the
// frame's input step tells the handlers. Positions are device pixels from the bottom left.
class Pointers
{
public:
    enum class Kind : uint8_t
    {
        Press,
        Move,
        Release,
        Lost, // the system took the finger away
        Wheel
    };

    void Post(Kind kind, Vec2 at, int id = 0, MouseButton button = MouseButton::Left);

    // Scrolls what is under the pointer, or else plays two fingers that part (turns above 0) or meet.
    void PostWheel(Vec2 at, float turns);

    void Step();

    // Something was hidden or destroyed: presses on it are lost, at once.
    void Hidden();

    const std::vector<Touch>& All() const { return touches; }
    TapRow& Row() { return row; }
    bool IsDragging(int id);

    // Who hears of a click on this node: the nearest click handler at or above it.
    static Component* ClickedThrough(const Node& node);

private:
    struct Report // of the device
    {
        Kind What;
        Vec2 At;
        int Id;
        MouseButton Button;
        float Turns;
    };

    // A handler, as long as its node is shown without a break.
    struct Grip
    {
        Component* On = nullptr;
        uint32_t HiddenTimes = 0;

        Grip() = default;
        explicit Grip(Component* handler);
        bool Holds() const;
    };

    // A press on something, until the release.
    struct Hold
    {
        PointerEvent Event;
        uint32_t HiddenTimes; // of the pressed node
        Grip Press, Click, Drag;
        bool IsDragging = false, IsStray = false;

        bool IsBroken() const;
        const Component* Answers() const { return Click.On ? Click.On : Press.On; } // a tap
    };

    struct Tap
    {
        const Component* On = nullptr; // only to be compared: it may be gone
        Vec2 At;
        double End = -1;
    };

    void FollowRow(Vec2 at);

    // Whoever taps twice means both times what they saw, not what the first tap has opened or left below the finger.
    bool IsStray(const Hold& hold) const;
    void Remember(const Hold& hold); // as the last tap
    void Press(const Report& report);
    void Move(const Report& report);
    void Release(const Report& report);
    void Lose(Hold& hold);
    void Turn(const Report& report);
    void PlayPinch();
    void PlacePinch();
    Hold* Find(int id, MouseButton button);

    // Answers false for a finger that doesn't count.
    bool Track(const Report& report, TouchPhase phase);

    std::vector<Report> queue;
    std::vector<Hold> holds;
    Tap last; // that wasn't stray
    TapRow row;
    Vec2 rowPlace;
    std::vector<Touch> touches;
    Vec2 pinchMiddle;                   // of the two fingers that the wheel plays
    float pinchWidth = 0, pinchAim = 0; // now, and where it is going; 0: no pinch
};

}
