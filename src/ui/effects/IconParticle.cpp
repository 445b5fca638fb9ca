#include "ui/effects/IconParticle.h"

#include "engine/core/Pool.h"
#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/sound/Sound.h"

namespace ThornwakeIsland
{

using namespace Engine;

void IconParticle::Spawn(Node& layer, Sprite& icon, Vec2 source, Vec2 target, Vec2 velocity, float delay, bool useBack)
{
    auto* particle = Pool::Named("views").Spawn<IconParticle>("IconParticle", &layer);
    if (!particle) return;
    particle->back->Object->SetActive(useBack);
    particle->Init(icon, source, target, velocity, delay);
}

void IconParticle::Init(Sprite& icon, Vec2 source, Vec2 newTarget, Vec2 velocity, float startDelay)
{
    place = source;
    target = newTarget;
    speed = velocity;
    stepTime = 1;
    delay = startDelay;
    ended = false;
    Object->SetWorldPosition(place);
    image->Picture = &icon;
    image->SetNativeSize();
    Show(delay <= 0);
}

void IconParticle::Show(bool visible)
{
    image->SetEnabled(visible);
    back->SetEnabled(visible);
}

void IconParticle::OnLateFrame()
{
    if (delay > 0)
    {
        delay -= Time::Delta();
        if (delay > 0) return;
        if (ended)
            Pool::Named("views").Return(Object);
        else
            Show(true);
        return;
    }
    stepTime *= 0.92f;
    place = Damp(place, target, speed, stepTime, Time::Delta());
    Object->SetWorldPosition(place);
    Vec2 left = target - place;
    if (left.X * left.X + left.Y * left.Y >= 3) return;
    Sound::Play("resource_add");
    ended = true;
    delay = 2;
    Show(false);
}

}
