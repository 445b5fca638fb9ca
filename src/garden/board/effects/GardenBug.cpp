#include "garden/board/effects/GardenBug.h"

#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

Vec2 GardenBug::AnyPlace() const
{
    Vec2 half = Object->Size() / 2;
    Random& chance = Random::Shared();
    float x = chance.Range(-half.X, half.X);
    return {x, chance.Range(-half.Y, half.Y)};
}

GardenBug* GardenBug::Init()
{
    for (Bug& bug : bugs)
    {
        bug.target = AnyPlace();
        bug.source = AnyPlace();
        bug.speed = Random::Shared().Range(0.007f, 0.04f);
        bug.process = 0;
    }
    Tweens::Kill(canvasGroup);
    canvasGroup->Alpha = 0;
    Tweens::Fade(canvasGroup, 1, 0.3f);
    return this;
}

void GardenBug::OnFrame()
{
    for (Bug& bug : bugs)
    {
        if (bug.process + bug.speed >= 1)
        {
            bug.image->Object->SetPosition(bug.target);
            bug.source = bug.target;
            bug.target = AnyPlace();
            bug.process = 0;
            bug.speed = Random::Shared().Range(0.01f, 0.1f);
            continue;
        }
        bug.image->Object->SetPosition(bug.source + (bug.target - bug.source) * bug.process);
        bug.process += bug.speed;
    }
}

void GardenBug::Destroy()
{
    Tweens::Kill(canvasGroup);
    Poolable::Destroy();
}

}
