#pragma once

#include "engine/draw/Sight.h"
#include "engine/draw/driver/DrawList.h"
#include "engine/draw/driver/Painter.h"

#include <memory>

namespace Engine
{

class Camera;
class GlDrawer;
class RenderTexture;

// The draw step of a stage. Without a driver it makes the same draw lists, and nobody sees them.
class Drawing
{
public:
    Drawing();
    ~Drawing();
    static Drawing& Current(); // the stage's

    void Step();                 // what the screen shows in this frame, then OnAfterRender
    void Render(Camera& camera); // into its target
    void Paint(const DrawList& list, RenderTexture& target, const Rgba* clear);

    const DrawList& Shown() const { return list; } // the last frame's

    // Draws for real from now on. What textures showed before is lost, as when a phone comes back: they are painted again.
    void Use(std::unique_ptr<GlDrawer> driver);
    GlDrawer* Driver() const { return driver.get(); }

    // For scripts, which play fast and seldom look: without a driver, frames make no draw list.
    bool IsBlind = false;

    // What a player sees now, as a PNG. Makes a driver of its own when there is none; false when that fails.
    bool Save(const std::string& file);

private:
    void Look();

    Sight sight, look;
    DrawList list, single; // of the screen, and of one camera
    Painter painter;
    std::unique_ptr<GlDrawer> driver;
};

}
