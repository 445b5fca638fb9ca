#include "engine/core/Maths.h"

namespace Engine
{

float Damp(float place, float target, float& velocity, float smoothTime, float delta)
{
    float s = std::max(smoothTime, 0.0001f), w = 2 / s, x = w * delta;
    float k = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x); // close to exp(-x)
    float change = place - target, t = (velocity + w * change) * delta;
    velocity = (velocity - w * t) * k;
    float next = target + (change + t) * k;
    if (place != target && (target > place) == (next > target))
    {
        next = target;
        velocity = 0;
    }
    return next;
}

Vec2 Damp(Vec2 place, Vec2 target, Vec2& velocity, float smoothTime, float delta)
{
    return {Damp(place.X, target.X, velocity.X, smoothTime, delta), Damp(place.Y, target.Y, velocity.Y, smoothTime, delta)};
}

}
