/*
 * Works out in each frame whether the steam engine runs, cools down or can start, and turns a
 * change into animation, timer and bubbles. Two timed effects in the world record decide this, one
 * for gems and one for videos, while state only remembers what was last shown. The popup calls
 * BeginGems or BeginAds, which store a new effect for the next frame to find.
 */
#include "shop/rewards/TimeMashineView.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "shop/rewards/SteamEnginePopupView.h"
#include "ui/dials/AnyDialView.h"
#include "ui/game/Game.h"
#include "ui/stats/TimeStatView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::TimedEffect;
namespace BaseExtension = Logic::BaseExtension;

void TimeMashineView::OnEnable()
{
    // Differs from whatever OnFrame finds, so the first frame after enabling sets everything up
    // afresh.
    state = State::Unknown;
}

bool TimeMashineView::IsFree()
{
    // BeginGems ends this by storing an effect. A run for a video is stored elsewhere and does not
    // use up the free one.
    return !Collection::World()->SteamEngineGems;
}

void TimeMashineView::OnFrame()
{
    if (!Game::IsReady()) return;
    const Data::World* world = Collection::World();
    const TimedEffect* engines[] = {world->SteamEngineGems, world->SteamEngineAds};
    DateTime now = Data::Hourglass::ProjectedNow();
    // Both effects are searched for a running one before any cooldown counts, so the cooldown of
    // one can't hide that the other runs.
    for (const TimedEffect* engine : engines)
        if (BaseExtension::IsActive(engine))
        {
            SetState(State::Active);
            return timeStatView->SetTime(engine->EffectStart, engine->EffectEnd, now, true);
        }
    // What is neither running nor ready is cooling down; an effect that is null has not been
    // started and is passed over.
    for (const TimedEffect* engine : engines)
        if (engine && !BaseExtension::IsReady(engine))
        {
            SetState(State::Cooling);
            return timeStatView->SetTime(engine->CooldownStart, engine->CooldownEnd, now, false);
        }
    SetState(State::Ready);
}

void TimeMashineView::SetState(State value)
{
    if (state == value) return;
    // Work changes its pace only when the engine starts or stops: Ready to Active refreshes the
    // dials, Cooling to Ready does not. Coming from Unknown, the view is only catching up.
    const bool changesTimes = state != State::Unknown && (state == State::Active || value == State::Active);
    state = value;
    if (changesTimes) GameMember::ForEachDial([](AnyDialView& dial) { dial.Refresh(); }); // their cards tell how long work takes
    timeStatView->ResetTickTime();
    bool isReady = state == State::Ready;
    anim->Play(isReady ? "engine cold" : state == State::Active ? "engine runs" : "engine hisses");
    timeStatView->Object->SetActive(!isReady);
    bubbleFree->SetActive(isReady && IsFree());
    bubbleAds->SetActive(isReady && !IsFree());
    bubbleGems->SetActive(isReady && !IsFree());
}

void TimeMashineView::OnClick()
{
    if (state == State::Ready) SteamEnginePopupView::CreatePopupSteamEngine(this);
}

void TimeMashineView::BeginGems()
{
    // Begun at 10:00:00, it runs until 11:00:00 and can start again at 11:00:30. The tick comes
    // after the effect is stored, so it can already take the running engine into account.
    Collection::World()->SteamEngineGems =
        BaseExtension::BeginEffect(TimeSpan::FromSeconds(STEAM_ENGINE_GEMS_DURATION), TimeSpan::FromSeconds(STEAM_ENGINE_GEMS_COOLDOWN));
    Logic::Work::Tick();
}

void TimeMashineView::BeginAds()
{
    Collection::World()->SteamEngineAds =
        BaseExtension::BeginEffect(TimeSpan::FromSeconds(STEAM_ENGINE_ADS_DURATION), TimeSpan::FromSeconds(STEAM_ENGINE_ADS_COOLDOWN));
    Logic::Work::Tick();
}

}
