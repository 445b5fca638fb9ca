/*
 * Tints a set of rays with shifting colours, fades them in together with a shade, holds them and
 * fades both out, after which the object returns to its pool.
 */
#include "garden/board/effects/GardenRays.h"

#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenRays* GardenRays::Init(const std::vector<Rgba>& colors)
{
    const size_t count = colors.size();
    for (size_t i = 0; i < rays.size(); ++i)
    {
        // Each ray swings between two neighbouring colours, and the remainder wraps round the
        // list: with three colours, ray 1 goes from colour 2 to colour 0.
        rays[i]->Color = colors[2 * i % count];
        Tweens::Color(rays[i], colors[(2 * i + 1) % count], Random::Shared().Range(0.7f, 1.0f))
            .SetLoops(-1, LoopKind::Yoyo)
            .Skip(Random::Shared().Range(0.0f, 10.0f)); // out of step
    }

    constexpr float Comes = 2, Stays = 3, Goes = 2;
    alpha->Alpha = 0;
    shade->Color = {0, 0, 0, 0};
    Object->Stretch();
    seq = Tweens::Sequence(Object)
              .Append(Tweens::Fade(alpha, 1, Comes))
              .Join(Tweens::Fade(shade, 0.1f, Comes))
              .Interval(Stays)
              .Append(Tweens::Fade(alpha, 0, Goes))
              .Join(Tweens::Fade(shade, 0, Goes))
              .Call(this, &GardenRays::Destroy);
    return this;
}

void GardenRays::Destroy()
{
    // These loops have no end of their own, so they must be killed before the rays are pooled.
    for (Image* ray : rays) Tweens::Kill(ray);
    seq.Kill();
    Poolable::Destroy();
}

}
