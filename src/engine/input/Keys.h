#pragma once

#include <cstdint>
#include <string>

namespace Engine
{

enum class Key : uint8_t
{
    Back,   // the phone's back key, or Escape
    Escape, // comes with Back: many press it only to be rid of something
    Enter,
    Erase,  // what stands before the caret
    Delete, // what stands behind it
    Left,
    Right,
    Up,
    Down,
    Home,
    End,
    Tools // F1: what developers need
};

// The keyboard, as of this frame's input step.
class Keys
{
public:
    static bool WentDown(Key key); // those that edit a text again and again while they are held, as the system repeats them

    // Letters typed since the last frame, as the system composed them.
    static const std::string& Typed();

    // What was pressed and typed in this frame has been used up: components that ask later in the frame hear nothing of it.
    static void Use();

    // From the window, a script or a test, for the next frame.
    static void Press(Key key);
    static void Type(const std::string& text);

    // The frame's input step.
    static void Step();
};

}
