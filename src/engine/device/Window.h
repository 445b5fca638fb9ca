#pragma once

#include "engine/core/Maths.h"

#include <cstdint>
#include <memory>
#include <string>
#include <vector>

namespace Engine
{

class Stage;

// The program's window, with the stage in it: a real one where there is a display, one off screen without.
class Window
{
public:
    // As large as the player left it the last time, else of this size, or twice as large where the display has very small pixels;
    // smaller, in proportion, where it has no room for that. Throws when the device can't draw at all.
    Window(const std::string& title, Vec2 size);
    Window(const Window&) = delete;
    ~Window();

    // Frames until the program quits: 60 a second, none while it is hidden. Then App::Quitting has been raised.
    void Run(Stage& stage);
    void Read(Stage& stage); // what the system has to tell, before each of them

private:
    struct System; // what SDL gives
    void ReadForgottenButton(Stage& stage);
    void ReadSize();
    void KeepSize();
    void TurnFullScreen(); // or back
    void Pause(Stage& stage, bool paused);
    Vec2 ToPixels(float x, float y) const; // from the window's points, y down
    int FingerOf(int64_t id, bool isNew);

    std::unique_ptr<System> system;
    std::vector<int64_t> fingers; // the system's names; the place in the list is ours, beginning with 1
    bool isPaused = false;

    // The left button, when it was held as the window went away.
    enum class Button : uint8_t
    {
        Known,
        Held,
        LetGo
    } button = Button::Known;
};

}
