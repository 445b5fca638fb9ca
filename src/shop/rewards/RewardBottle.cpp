/*
 * Offers a bottle whose reading starts a timed effect, kept as BottleEffect in the world record. A
 * routine compares the bottle with that effect once a minute, and a loaded ad prompts an extra
 * look. A click opens the popup, PlayVideo shows a video, and a video reported as watched leads to
 * Begin, which stores a new effect.
 */
#include "shop/rewards/RewardBottle.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/tweens/Tweens.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/work/Hourglass.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "shop/rewards/BottlePopupView.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
namespace BaseExtension = Logic::BaseExtension;

void RewardBottle::OnEnable()
{
    ready = active = false;
    bottle->SetActive(false);
    Run(watching, Watch());
}

Routine RewardBottle::Watch()
{
    co_await Until(&Game::IsReady);
    if (auto* ads = RewardedAds::instance.Get())
    {
        // Removing first keeps a single subscription however often OnEnable starts this routine.
        ads->OnAdLoaded.Remove(this, &RewardBottle::OnAdLoaded);
        ads->OnAdLoaded.Add(this, &RewardBottle::OnAdLoaded);
    }
    while (true)
    {
        UpdateState();
        co_await Wait(60);
    }
}

void RewardBottle::OnAdLoaded()
{
    if (!Game::IsReady() || !Object->IsShown()) return;
    const Data::TimedEffect* effect = Collection::World()->BottleEffect;
    // Begin has just hidden the bottle; an ad that loads within a second of EffectStart would
    // otherwise put it back on offer.
    const bool isJustRead =
        BaseExtension::IsActive(effect) && Data::Hourglass::ProjectedNow() - effect->EffectStart < TimeSpan::FromSeconds(1);
    if (isJustRead) return; // the next one takes its time
    SetReady(RewardedVideo::IsReady());
    UpdateState();
}

void RewardBottle::UpdateState()
{
    const Data::TimedEffect* effect = Collection::World()->BottleEffect;
    if (!effect) return SetReady(true);
    if (BaseExtension::IsReady(effect)) SetReady(true);
    if (BaseExtension::IsCooldown(effect)) SetReady(false);
    // Entered only when the effect has begun or ended since the last look, so the labor view is
    // redrawn once per change and not every minute.
    if (BaseExtension::IsActive(effect) != active)
    {
        SetActive(!active);
        SetReady(BaseExtension::IsReady(effect));
    }
}

void RewardBottle::SetReady(bool isReady)
{
    // Without this return each check would send a bottle that is already shown back to the edge.
    if (ready == isReady) return;
    ready = isReady;
    bottle->SetActive(ready);
    // A tween still running would go on moving the bottle, so it is stopped before the bottle is
    // put back at 40, from where it travels 76 units to -36.
    Tweens::Kill(bottle);
    bottle->SetPosition({hiddenX, bottle->Position().Y});
    if (ready) Tweens::MoveX(bottle, shownX, 5).Snap();
}

void RewardBottle::SetActive(bool isActive)
{
    active = isActive;
    GameMember::Redraw(Place::LaborView);
}

void RewardBottle::OnClick()
{
    if (ready) BottlePopupView::CreatePopupBottle(this);
}

void RewardBottle::PlayVideo()
{
    RewardedVideo::Show("Bottle Screen", "Message in a bottle",
                        {this, [this](bool isWatched)
                         {
                             if (isWatched) Begin();
                         }});
}

void RewardBottle::Begin()
{
    // Begun at 08:00, the effect lasts until 12:00 and the cooldown until 20:00. Both flags are
    // set here too, so that the view changes now and not at the next check.
    Collection::World()->BottleEffect = BaseExtension::BeginEffect(TimeSpan::FromHours(4), TimeSpan::FromHours(8));
    SetReady(false);
    SetActive(true);
}

}
