#include "garden/board/tiles/GardenTileBar.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenTileBar* GardenTileBar::Show(bool down)
{
    countsDown = down;
    Tweens::Kill(bar->Object);
    Tweens::Kill(canvasGroup);
    bar->Object->SetAnchors({0, 0}, {0, 1});
    Object->SetPosition({countsDown ? 0.0f : 3.0f, 0});
    canvasGroup->Alpha = 0;
    Tweens::Fade(canvasGroup, 1, 0.5f);
    return this;
}

GardenTileBar* GardenTileBar::SetData(int value, int required)
{
    text->SetText(fmt::format("{}", countsDown ? std::max(required - value, 0) : value));
    float full = required > 0 ? std::clamp(float(value) / float(required), 0.0f, 1.0f) : 0;
    Tweens::Kill(bar->Object);
    Tweens::Anchors(bar->Object, {0, 0}, {full, 1}, 0.3f);
    if (countsDown && value >= required)
    {
        Tweens::Kill(canvasGroup);
        Tweens::Fade(canvasGroup, 0, 0.2f).SetDelay(0.3f);
    }
    return this;
}

void GardenTileBar::Remove()
{
    Tweens::Kill(canvasGroup);
    Tweens::Fade(canvasGroup, 0, 0.2f).OnEnd(this, &GardenTileBar::Destroy);
}

void GardenTileBar::Destroy()
{
    Tweens::Kill(bar->Object);
    Tweens::Kill(canvasGroup);
    canvasGroup->Alpha = 1;
    Poolable::Destroy();
}

}
