/*
 * Flies one icon from a source to a target and makes the goal there blink when it lands. Init sets
 * up a pooled particle and starts the flight; OnLateFrame then steps it, and the answer to each
 * step decides whether the icon appears, arrives or goes back to its pool.
 */
#include "garden/board/effects/GardenParticle.h"

#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "garden/board/effects/IBlinkable.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenParticle::Init(Sprite* icon, Vec2 source, Vec2 target, Vec2 velocity, float delay, IBlinkable* whoBlinks)
{
    blinkTarget = whoBlinks;
    blinkNode = whoBlinks ? whoBlinks->BlinkTarget() : nullptr;
    // Arrive compares this count with the node's own, and blinks only if the two are still equal.
    blinkHidden = blinkNode ? blinkNode->HiddenTimes() : 0;
    flight.Begin(*Object, source, target, velocity, delay);
    image->Picture = icon;
    image->SetNativeSize();
    image->SetEnabled(delay <= 0);
    if (!particles) return;
    particles->Clear();
    particles->Play();
}

void GardenParticle::OnLateFrame()
{
    switch (flight.Step(*Object, 0.93f))
    {
    case IconFlight::Nothing: break;
    case IconFlight::Started: image->SetEnabled(true); break;
    case IconFlight::Landed: Arrive(); break;
    case IconFlight::Over: Destroy(); break;
    }
}

void GardenParticle::Arrive()
{
    // If the goal's node was hidden on the way, it belongs to another goal by now.
    if (IBlinkable* there = std::exchange(blinkTarget, nullptr); there && blinkNode && blinkNode->HiddenTimes() == blinkHidden)
        there->Blink();
    // Only the picture and the trail end here; the object itself stays until the flight reports
    // Over.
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
