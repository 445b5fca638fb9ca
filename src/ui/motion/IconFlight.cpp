#include "ui/motion/IconFlight.h"

#include "engine/core/Node.h"
#include "engine/core/Time.h"

namespace ThornwakeIsland
{

using namespace Engine;

void IconFlight::Begin(Node& icon, Vec2 source, Vec2 newTarget, Vec2 velocity, float startDelay)
{
    place = source;
    target = newTarget;
    speed = velocity;
    stepTime = 1;
    delay = startDelay;
    hasLanded = false;
    icon.SetWorldPosition(place);
}

IconFlight::Event IconFlight::Step(Node& icon, float share)
{
    if (delay > 0)
    {
        delay -= Time::Delta();
        if (delay > 0) return Nothing;
        return hasLanded ? Over : Started;
    }
    stepTime *= share;
    place = Damp(place, target, speed, stepTime, Time::Delta());
    icon.SetWorldPosition(place);
    const Vec2 left = target - place;
    if (left.X * left.X + left.Y * left.Y >= 3) return Nothing;
    hasLanded = true;
    delay = 2;
    return Landed;
}

}
