#include "events/cupids/CupidItem.h"

#include "engine/core/Pool.h"
#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/input/Button.h"
#include "engine/sound/SoundSource.h"
#include "events/cupids/CupidView.h"
#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland
{

using namespace Engine;

void CupidItem::Init(CupidView& sky, Vec2 start, Vec2 end, float seconds)
{
    view = &sky;
    button->Interactable = true;
    icon->SetEnabled(true);
    explosion->Stop();
    explosion->Clear();
    trail->Play();
    audioFlapping->Play();
    wings->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, {}, 0, 0, 8);

    // It rises on the way, never twice alike.
    struct Leg
    {
        float Way, Lowest, Highest;
    };
    static constexpr Leg Legs[] = {{0.2f, 0.2f, 0.3f}, {0.4f, 0.3f, 0.6f}, {0.8f, 0.6f, 0.9f}, {1, 0.8f, 1}};
    const Vec2 way = end - start;
    auto place = [&](float along, float lowest, float highest)
    { return Vec2{start.X + way.X * along, start.Y + way.Y * Random::Shared().Range(lowest, highest)}; };
    Object->SetLocalPosition(place(0, 0, 0.3f));
    std::vector<Vec2> path;
    for (const Leg& leg : Legs) path.push_back(sky.Object->ToWorld(place(leg.Way, leg.Lowest, leg.Highest)));
    path.push_back(sky.Object->ToWorld(place(1, 0.8f, 1) + Vec2{50, 0}));
    Tweens::MoveAlong(Object, std::move(path), seconds).SetEase(Ease::Linear).OnEnd(this, &CupidItem::Destroy);
}

void CupidItem::OnClick()
{
    if (!view || !button->Interactable) return;
    view->AddParticle(*this);
    button->Interactable = false;
    trail->Stop();
    explosion->Play();
    icon->SetEnabled(false);
    audioFlapping->Stop();
    audioFlapping->PlayOnce("cupid_burst");
    Tweens::Kill(Object);
    Tweens::Scale(Object, {1, 1}, 1.5f).OnEnd(this, &CupidItem::Destroy); // the burst is still to be seen
}

void CupidItem::Destroy()
{
    if (!view) return;
    std::exchange(view, nullptr)->OnCupidRemove(*this);
    Tweens::Kill(Object);
    wings->Stop(true);
    trail->Clear();
    explosion->Clear();
    Pool::Named("views").Return(Object);
}

}
