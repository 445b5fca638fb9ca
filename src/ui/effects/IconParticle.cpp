#include "ui/effects/IconParticle.h"

#include "engine/core/Pool.h"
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

void IconParticle::Init(Sprite& icon, Vec2 source, Vec2 target, Vec2 velocity, float delay)
{
    flight.Begin(*Object, source, target, velocity, delay);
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
    switch (flight.Step(*Object, 0.92f))
    {
    case IconFlight::Nothing: break;
    case IconFlight::Started: Show(true); break;
    case IconFlight::Landed:
        Sound::Play("resource_add");
        Show(false);
        break;
    case IconFlight::Over: Pool::Named("views").Return(Object); break;
    }
}

}
