#include "garden/hud/GardenProgressBar.h"

#include "engine/draw/Image.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland::Gardens
{

void GardenProgressBar::SetProgress(float percent)
{
    constexpr float Step = 5;
    const float width = Object->Size().X;
    const float filled = std::nearbyint(std::clamp(percent, 0.0f, 1.0f) * width / Step) * Step;
    bar->Object->SetAnchors({0, 0}, {filled / width, 1});
}

}
