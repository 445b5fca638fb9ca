#pragma once

#include "engine/core/Maths.h"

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
    // In the first of these sizes that the display has room for. Throws when the device can't draw at all.
    Window(const std::string& title, std::vector<Vec2> sizes);
    Window(const Window&) = delete;
    ~Window();

    // Frames until the program quits: 60 a second, none while it is hidden. Then App::Quitting has been raised.
    void Run(Stage& stage);

private:
    struct System; // what SDL gives
    void Read(Stage& stage);
    void ReadSize();
    void Pause(Stage& stage, bool paused);
    Vec2 ToPixels(float x, float y) const; // from the window's points, y down
    int FingerOf(int64_t id, bool isNew);

    std::unique_ptr<System> system;
    std::vector<int64_t> fingers; // the system's names; the place in the list is ours, beginning with 1
    bool isPaused = false;
};

}
