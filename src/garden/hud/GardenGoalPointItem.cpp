#include "garden/hud/GardenGoalPointItem.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/letters/Label.h"
#include "ui/motion/ImageAnimate.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenGoalPointItem::Blink()
{
    CommitScore();
    StopMoving();
    iconAnimate->Init(sprites);
    iconAnimate->Play(ImageAnimate::FORWARD, ImageAnimate::NONE, {}, 0, 0, 30);
    Tweens::PunchScale(text->Object, {-0.3f, -0.3f}, 0.3f);
}

void GardenGoalPointItem::Destroy()
{
    iconAnimate->Stop(true);
    GardenGoalItem::Destroy();
}

}
