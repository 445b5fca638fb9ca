#include "engine/core/tweens/Ease.h"

#include <array>
#include <cmath>
#include <numbers>

namespace Engine::Ease
{

namespace
{

constexpr float Pi = std::numbers::pi_v<float>;

// The "In" form of each curve; the other two are made of it.
float In(Kind kind, float t, float overshoot)
{
    switch (kind)
    {
    case InSine: return 1 - std::cos(t * Pi / 2);
    case InQuad: return t * t;
    case InCubic: return t * t * t;
    case InQuart: return t * t * t * t;
    case InExpo: return std::exp2(10 * (t - 1)) - (1 - t) / 1024; // begins exactly at 0
    case InBack: return t * t * ((overshoot + 1) * t - overshoot);
    case InElastic: return -overshoot * std::exp2(10 * (t - 1)) * std::sin((t - 1) * 2 * Pi / 0.3f - std::asin(1 / overshoot));
    case InBounce:
    {
        // Four arcs, seen from the floor: each lower than the one before.
        float u = 1 - t;
        constexpr float Arc = 7.5625f;
        for (auto [until, middle, height] :
             {std::array{1 / 2.75f, 0.f, 0.f}, {2 / 2.75f, 1.5f / 2.75f, 0.75f}, {2.5f / 2.75f, 2.25f / 2.75f, 0.9375f}})
            if (u < until) return 1 - (Arc * (u - middle) * (u - middle) + height);
        return 1 - (Arc * (u - 2.625f / 2.75f) * (u - 2.625f / 2.75f) + 0.984375f);
    }
    default: return t;
    }
}

}

float At(Kind kind, float t)
{
    if (kind == Linear || t <= 0 || t >= 1) return t <= 0 ? 0 : t >= 1 ? 1 : t;
    Kind in = Kind(InSine + (kind - InSine) / 3 * 3);
    float overshoot = TweenDefaults::Overshoot;
    switch ((kind - InSine) % 3)
    {
    case 0: return In(in, t, overshoot);
    case 1: return 1 - In(in, 1 - t, overshoot);
    default:
        overshoot *= in == InBack ? 1.525f : 1; // it has half the time, so it passes further beyond
        return t < 0.5f ? In(in, 2 * t, overshoot) / 2 : 1 - In(in, 2 - 2 * t, overshoot) / 2;
    }
}

}
