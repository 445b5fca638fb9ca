#include "garden/board/effects/GardenParticle.h"

#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "garden/board/effects/IBlinkable.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenParticle::Init(Sprite* icon, Vec2 source, Vec2 newTarget, Vec2 velocity, float startDelay, IBlinkable* whoBlinks)
{
    blinkTarget = whoBlinks;
    blinkNode = whoBlinks ? whoBlinks->BlinkTarget() : nullptr;
    blinkHidden = blinkNode ? blinkNode->HiddenTimes() : 0;
    place = source;
    target = newTarget;
    speed = velocity;
    stepTime = 1;
    delay = startDelay;
    ended = false;
    Object->SetWorldPosition(place);
    image->Picture = icon;
    image->SetNativeSize();
    image->SetEnabled(delay <= 0);
    if (!particles) return;
    particles->Clear();
    particles->Play();
}

void GardenParticle::OnLateFrame()
{
    if (delay > 0)
    {
        delay -= Time::Delta();
        if (delay > 0) return;
        if (ended)
            Destroy();
        else
            image->SetEnabled(true);
        return;
    }
    stepTime *= 0.93f;
    place = Damp(place, target, speed, stepTime, Time::Delta());
    Object->SetWorldPosition(place);
    Vec2 left = target - place;
    if (left.X * left.X + left.Y * left.Y < 3) Arrive();
}

void GardenParticle::Arrive()
{
    // A goal that went away on the way is another one's by now.
    if (IBlinkable* there = std::exchange(blinkTarget, nullptr); there && blinkNode && blinkNode->HiddenTimes() == blinkHidden)
        there->Blink();
    ended = true;
    delay = 2;
    image->SetEnabled(false);
    if (particles) particles->Stop();
}

void GardenParticle::Destroy()
{
    blinkTarget = nullptr;
    blinkNode = nullptr;
    if (particles) particles->Stop();
    Poolable::Destroy();
}

}
