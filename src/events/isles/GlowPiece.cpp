#include "events/isles/GlowPiece.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/driver/Material.h"
#include "engine/sound/Sound.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float Amplitude = 5, Cycles = 2, Whole = GlowPiece::Rainbow + GlowPiece::Glow;

GlowPiece::GlowPiece() : material(Material::Make("rainbow")) {}
GlowPiece::~GlowPiece() = default;

void GlowPiece::Rest()
{
    Tweens::Kill(this);
    Tweens::Kill(image);
    image->Material = nullptr;
    image->Color = {};
    image->SetEnabled(true);
}

void GlowPiece::ShowBefore()
{
    Rest();
    image->Picture = before;
}

void GlowPiece::ShowAfter()
{
    Rest();
    image->Picture = after;
}

void GlowPiece::Hide()
{
    Rest();
    image->SetEnabled(false);
}

bool GlowPiece::IsGone() const
{
    return !image->Enabled();
}

// ---- Movements ----

float GlowPiece::HueAt(float time)
{
    return time < Rainbow ? time * Cycles / Rainbow : 0;
}

// Up to half of the amplitude, and down again.
float GlowPiece::HillAt(float time)
{
    float way = std::max(time - Rainbow, 0.0f) / Glow;
    return 1 + (Amplitude - 1) * 2 * way * (1 - way);
}

void GlowPiece::Look(float hue, float brightness)
{
    material->SetFloat("_HueControl", hue);
    material->SetFloat("_DiffusePower", brightness);
}

void GlowPiece::Play(std::function<void(float)> step, void (GlowPiece::*end)())
{
    Look(0, 1);
    image->Material = material.get();
    Tweens::Run(this, 0, Whole, Whole, {this, std::move(step)}).SetEase(Ease::Linear).OnEnd(this, end);
}

void GlowPiece::Come()
{
    ShowBefore();
    hasChanged = false;
    Play(
        [this](float time)
        {
            Look(HueAt(time), HillAt(time));
            if (hasChanged || time < Rainbow + Glow / 2) return;
            hasChanged = true;
            image->Picture = after;
            Sound::Play("castle_piece");
        },
        &GlowPiece::ShowAfter);
}

void GlowPiece::Go()
{
    ShowAfter();
    Sound::Play("temple_piece");
    Play([this](float time) { Look(HueAt(time), 1 + (Amplitude - 1) * std::max(time - Rainbow, 0.0f) / Glow); }, &GlowPiece::Hide);
    Tweens::Fade(image, 0, Glow / 2).SetDelay(Rainbow + Glow / 2);
}

void GlowPiece::Uncover()
{
    ShowAfter();
    Sound::Play("temple_piece");
    Play([this](float time) { Look(HueAt(time), HillAt(time)); }, &GlowPiece::Hide);
}

void GlowPiece::Return()
{
    ShowAfter();
    image->Color.A = 0;
    Tweens::Fade(image, 1, 1.5f);
}

Routine GlowPiece::RaiseDust(Node& isle, Vec2 place, float size)
{
    Pool& views = Pool::Named("views");
    Node* cloud = views.Spawn("CloudAnimation", &isle);
    if (!cloud) co_return;
    cloud->SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    cloud->SetSize({40, 40});
    cloud->SetPosition(place);
    cloud->SetScale({size, size});
    co_await Wait(3);
    views.Return(cloud);
}

}
