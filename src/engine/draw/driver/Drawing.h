#pragma once

#include "engine/core/values/DateTime.h"
#include "engine/draw/Sight.h"
#include "engine/draw/driver/DrawList.h"
#include "engine/draw/driver/Painter.h"
#include "engine/draw/driver/Sides.h"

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

    void Step();                 // what the screen shows in this frame, then OnAfterRender; nothing is drawn when nothing changes
    void Render(Camera& camera); // into its target
    void Paint(const DrawList& list, RenderTexture& target, const Rgba* clear);

    const DrawList& Shown() const { return shown; } // the last frame's
    bool HasChanged() const { return hasChanged; }  // in the last frame: the window has to show it
    void ShowAnew() { isStale = true; }             // the window has lost its picture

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
    DrawList list, shown, single; // of the screen now and as it was last drawn, and of one camera
    Sides sides;
    bool hasChanged = false;
    bool isStale = true; // what is shown may look different though its triangles are the same
    DateTime lastStep;
    Painter painter;
    std::unique_ptr<GlDrawer> driver;
};

}
