#include "app/Newcomer.h"

#include "engine/core/Stage.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

#include <optional>

namespace ThornwakeIsland::Newcomer
{

using namespace Engine;

static Vec2 FingertipOf(const Node& hand)
{
    const Camera *eye = hand.GetAbove<Canvas>()->View, *main = Camera::Main();
    return eye && eye != main ? main->ScreenToWorld(eye->WorldToScreen(hand.WorldPosition())) : hand.WorldPosition();
}

bool Follow(Stage& stage)
{
    constexpr double OnceRound = 6;
    auto isLed = [&]
    {
        const Node* skip = stage.Find("skip tutorial");
        return skip && skip->IsShown();
    };
    if (!stage.RunUntil(isLed, 5)) return false; // the game may have to begin first
    const Node& hand = *stage.Find("tutorial hand");
    std::optional<Vec2> from, to;
    bool wasUp = false;
    for (double end = Time::Now() + OnceRound; Time::Now() < end; stage.Step())
    {
        bool isPressing = hand.Get<Image>()->Override, isThere = hand.Scale().X > 0.9f;
        if (!isThere) wasUp = false, from = to = {};
        if (isThere && isPressing && wasUp && !from) from = FingertipOf(hand);
        if (isPressing && from) to = FingertipOf(hand);
        if (!isPressing && to) break;
        wasUp |= isThere && !isPressing;
    }
    if (!from || !to) return true;
    stage.Press(*from);
    if ((*to - *from).Length() > 12) stage.Move(*to, 0.3);
    stage.Release();
    stage.Run(2);
    return true;
}

}
