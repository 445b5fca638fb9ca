#pragma once

#include <cstdint>
#include <string>

namespace Engine
{

enum class Key : uint8_t
{
    Back, // Escape, or the phone's back key
    Enter,
    Erase,
    Delete,
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Menu, // F1: the developers' tools
    Count
};

// The keyboard, as of this frame's input step.
class Keys
{
public:
    static bool WentDown(Key key);
    static bool IsDown(Key key);

    // Letters typed since the last frame, as the system composed them.
    static const std::string& Typed();

    // From the window, a script or a test, for the next frame.
    static void Press(Key key);
    static void Release(Key key);
    static void Type(const std::string& text);

    // The frame's input step.
    static void Step();
};

}
