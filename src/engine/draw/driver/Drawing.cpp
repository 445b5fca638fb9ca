#include "engine/draw/driver/Drawing.h"

#include "engine/core/Stage.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/driver/GlDrawer.h"
#include "engine/draw/driver/RenderTexture.h"

namespace Engine
{

Drawing::Drawing() = default;
Drawing::~Drawing() = default;

Drawing& Drawing::Current()
{
    return Stage::Current()->Part<Drawing>();
}

void Drawing::Look()
{
    sight.Look();
    list.Clear();
    list.Show(sight);
    list.Finish();
}

void Drawing::Step()
{
    // When the machine sleeps, some drivers lose what was drawn into textures, and nobody is told: the clock has just moved on.
    const DateTime now = Clocks::UtcNow();
    if (now - std::exchange(lastStep, now) > TimeSpan::FromSeconds(2)) GlDrawer::LosePaintings();

    hasChanged = false;
    if (driver || !IsBlind)
    {
        Look();
        hasChanged = std::exchange(isStale, false) || !list.IsLike(shown) || (driver && !driver->Has(list));
    }
    if (hasChanged)
    {
        std::swap(list, shown);
        list.MakeRoomLike(shown);
        if (driver) driver->Draw(shown, sides.Look());
    }
    Stage::Current()->frames.AfterRender(painter);
}

void Drawing::Render(Camera& camera)
{
    Stage::Current()->layout.Run();
    look.Look(&camera);
    single.Clear();
    single.Show(look);
    single.Finish();
    const Rgba clear{0, 0, 0, 0};
    Paint(single, *camera.Target, &clear);
}

void Drawing::Paint(const DrawList& painted, RenderTexture& target, const Rgba* clear)
{
    if (driver) driver->Draw(painted, target, clear);
    target.createdIn = GlDrawer::Paintings();
    ShowAnew();
}

void Drawing::Use(std::unique_ptr<GlDrawer> to)
{
    driver = std::move(to);
    ShowAnew();
}

bool Drawing::Save(const std::string& file)
{
    if (!driver)
    {
        Use(GlDrawer::WithoutWindow());
        if (!driver) return false;
        Stage::Current()->frames.AfterRender(painter); // textures are painted again
    }
    Stage::Current()->layout.Run();
    Look();
    return driver->Picture(list, Screen::PixelSize()).Save(file);
}

}
