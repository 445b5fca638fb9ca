#include "garden/board/tiles/GardenTile.h"

#include "engine/core/Random.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/Particles.h"
#include "engine/sound/Sound.h"
#include "garden/GardenController.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/effects/GardenBug.h"
#include "garden/board/effects/IBlinkable.h"
#include "garden/board/effects/ParticleView.h"
#include "garden/board/pool/Pooler.h"
#include "garden/board/tiles/GardenTileBar.h"
#include "garden/board/tiles/GardenTileIcon.h"
#include "ui/motion/ImageAnimate.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace GardenStateIds;

static constexpr int Fps = 30;

// How far it has grown, from 1 for a seedling; 0 for ground and weather. `isRipe` tells the last stage.
static int StageOf(const Growth& garden, const GardenState& state, bool& isRipe)
{
    for (const GardenChain& chain : garden.chains)
        if (auto found = std::ranges::find(chain.states, &state); found != chain.states.end())
        {
            isRipe = found + 1 == chain.states.end();
            return int(found - chain.states.begin()) + 1;
        }
    return 0;
}

GardenTile* GardenTile::Init(GardenController& controller, const GardenState& first)
{
    garden = &controller;
    ResetBoard(first);
    return this;
}

void GardenTile::ResetBoard(const GardenState& newState, int repeats, int repeatsTarget)
{
    waiting.Stop();
    EndGrowth();
    owed = nullptr;
    inTheAir = nullptr;
    state = &newState;
    stateRepeats = repeats;
    stateRepeatsTarget = repeatsTarget;
    Settle(nullptr);
}

const GardenStateTransition* GardenTile::GetTransition(GardenAdditionType addition) const
{
    if (customAutoTransition) return nullptr; // weather is due here: a seed would only turn into it
    return state->GetTransition(garden->growth, addition, stateRepeats, stateRepeatsTarget);
}

const GardenStateTransition* GardenTile::GetInherentTransition(GardenAdditionType addition) const
{
    return state->GetInherentTransition(addition, stateRepeats, stateRepeatsTarget);
}

// ---- From one state to the next ----

void GardenTile::TransitionToState(const GardenStateTransition& transition)
{
    waiting.Stop();
    EndGrowth();
    if (owed) Pay(*std::exchange(owed, nullptr)); // the next step came before the last harvest was paid …
    if (const GardenStateTransition* harvest = state->GetAutoTransition(garden->growth, stateRepeats, stateRepeatsTarget);
        harvest && harvest != &transition)
        Pay(harvest->reward); // … or even taken
    if (transition.addition == GardenAdditionType::SPECIAL_RAIN || transition.addition == GardenAdditionType::SPECIAL_SUN ||
        transition.addition == GardenAdditionType::SPECIAL_RAINBOW)
        Sound::Play("garden_powerup_create");

    const GardenState* before = state;
    inTheAir = IsSpecial(before->id) ? before : nullptr;
    const GardenState* next = &transition == &garden->growth.transitionNone ? nullptr : garden->growth.GetState(transition.state);
    if (next == state)
        ++stateRepeats;
    else if (next)
    {
        state = next;
        stateRepeats = 0;
        stateRepeatsTarget = -1;
    }
    UpdateBar();

    inTransition = true;
    owed = &transition.reward;
    if (transition.animation.empty()) return Settle(std::exchange(owed, nullptr));
    ClearIcons();
    Grow(*before, transition);
    icon->Object->SetPosition(transition.positionOffset);
    iconAnimate->Init(transition.animation);
    iconAnimate->Play(transition.animationReverse ? ImageAnimate::REVERSE : ImageAnimate::FORWARD,
                      transition.animationYoyo ? ImageAnimate::YOYO_ONCE : ImageAnimate::NONE,
                      {this, [this] { Settle(std::exchange(owed, nullptr)); }}, 0, 0, Fps);
}

std::vector<GardenStateReward> GardenTile::Owed() const
{
    std::vector<GardenStateReward> all;
    if (owed) all = *owed;
    const GardenStateTransition* harvest = customAutoTransition ? state->GetAutoTransition() : nullptr;
    if (harvest) all.insert(all.end(), harvest->reward.begin(), harvest->reward.end());
    return all;
}

const GardenState& GardenTile::Kept() const
{
    const GardenState* due = customAutoTransition ? garden->growth.GetState(customAutoTransition->state) : inTheAir;
    return due ? *due : *state;
}

void GardenTile::Settle(const std::vector<GardenStateReward>* rewards)
{
    ShowGlow();
    if (rewards) Pay(*rewards);
    EndGrowth();
    ShowState();
    GoOn();
}

void GardenTile::GoOn()
{
    const GardenStateTransition* next = state->GetAutoTransition(garden->growth, stateRepeats, stateRepeatsTarget);
    if (next && garden->growth.GetState(next->state)) return TakeSoon(*next);
    UpdateIcons();
    if (customAutoTransition) return TakeSoon(*std::exchange(customAutoTransition, nullptr));
    inTransition = false;
    garden->board->CheckEndGame();
}

void GardenTile::TakeSoon(const GardenStateTransition& transition)
{
    inTransition = true;
    Run(waiting, TransitionToStateDelay(&transition));
}

Routine GardenTile::TransitionToStateDelay(const GardenStateTransition* transition)
{
    co_await NextFrame();
    TransitionToState(*transition);
}

void GardenTile::OnPointerClick(PointerEvent&)
{
    const GardenLevel* level = garden->model->level.get();
    if (!level || (garden->board->specialsUseMoves && !level->HasMoves())) return;
    if (!GetInherentTransition(GardenAdditionType::CLICK)) return;
    const GardenStateTransition* transition = GetTransition(GardenAdditionType::CLICK);
    if (!transition || transition == &garden->growth.transitionNone) return;
    TransitionToState(*transition);
    garden->model->AddMove();
}

// ---- What it pays ----

void GardenTile::Pay(const std::vector<GardenStateReward>& rewards)
{
    for (const GardenStateReward& reward : rewards) PayOne(reward);
}

void GardenTile::PayOne(const GardenStateReward& reward)
{
    ParticleView& air = *garden->particles;
    switch (reward.produce)
    {
    case GardenProduceType::SPECIAL_RAIN: air.AddBurst("GardenSpecialRainClick", *Object); return garden->board->SpecialRain();
    case GardenProduceType::SPECIAL_SUN: air.AddBurst("GardenSpecialSunClick", *Object); return garden->board->SpecialSun();
    case GardenProduceType::SPECIAL_RAINBOW: air.AddBurst("GardenSpecialRainbowClick", *Object); return garden->board->SpecialRainbow();
    default: break;
    }
    garden->model->AddScore(reward.produce, reward.amount, reward.points);
    Fly(reward.produce, reward.produce);
    if (reward.points > 0) Fly(reward.produce, GardenProduceType::POINT);
}

void GardenTile::Fly(GardenProduceType produce, GardenProduceType to)
{
    IBlinkable* target = garden->GetProduceTarget(to);
    const GardenProduceConfig* harvest = garden->growth.GetProduce(produce);
    if (!target || !harvest) return;
    bool isKettle = garden->growth.IsWinter() && produce == GardenProduceType::CAVEMAN;
    Sound::Play(isKettle ? "winter_caveman_complete" : "garden_collect");
    garden->particles->AddParticles(*Object, *target->BlinkTarget(), harvest->iconMini, 1, target);
}

// ---- What it looks like ----

static void ShowPicture(Image& image, Sprite* picture, Vec2 place)
{
    image.SetEnabled(picture != nullptr);
    image.Picture = picture;
    image.Override = nullptr;
    image.Object->SetPosition(place);
    image.SetNativeSize();
}

// Weather floats above the ground.
Sprite* GardenTile::Back() const
{
    return !state->spriteBack && IsSpecial(state->id) ? garden->growth.GetState(garden->growth.Ground())->sprite : state->spriteBack;
}

void GardenTile::ShowState()
{
    iconAnimate->Stop(false);
    ShowPicture(*iconBack, Back(), state->positionOffset);
    ShowPicture(*icon, state->sprite, state->positionOffset);
    if (!state->spriteAnimation.empty()) PlayIdle();
}

void GardenTile::PlayIdle()
{
    iconAnimate->Init(state->spriteAnimation);
    auto anyTime = [] { return Random::Shared().Range(2.0f, 6.0f); };
    if (IsSpecial(state->id))
        iconAnimate->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, {}, 0, 0, Fps);
    else if (garden->growth.IsWinter() && state->id == HOLE)
        iconAnimate->Play(ImageAnimate::FORWARD, ImageAnimate::YOYO, {}, 0, 0, 10);
    else if (state->id == VERMIN)
        iconAnimate->Play(ImageAnimate::FORWARD, ImageAnimate::LOOP, {}, anyTime(), anyTime(), Fps);
    else
        iconAnimate->Play(ImageAnimate::REVERSE, ImageAnimate::YOYO, {}, anyTime(), anyTime(), 10);
}

// What comes rises from the ground, in front of what was there.
void GardenTile::Grow(const GardenState& before, const GardenStateTransition& transition)
{
    static constexpr const char* Growing[] = {"garden_grow_1", "garden_grow_2", "garden_grow_3", "garden_grow_4"};
    ShowPicture(*iconBack, transition.spriteBack ? transition.spriteBack : state->spriteBack, state->positionOffset);
    if (IsSpecial(state->id)) ShowPicture(*iconBefore, Back(), state->positionOffset);
    bool isRipe = false;
    int stage = state == &before ? 0 : StageOf(garden->growth, *state, isRipe);
    if (stage == 0 || !iconBack->Picture) return;
    Sound::Play(isRipe ? "garden_ripe" : Growing[std::min<size_t>(size_t(stage), std::size(Growing)) - 1]);
    ShowPicture(*iconBefore, before.sprite, before.positionOffset);
    iconBack->Kind = ImageKind::Filled;
    iconBack->From = FillFrom::Bottom;
    iconBack->Fill = 0.4f; // ground
    Tweens::Run(iconBack, 0.4f, 1, 0.3f, {this, [this](float full) { iconBack->Fill = full; }}).SetEase(Ease::OutQuad).SetDelay(0.1f);
    Tweens::PunchScale(iconBack->Object, {-0.06f, 0.1f}, isRipe ? 0.6f : 0.4f, 5).SetDelay(0.1f);
}

void GardenTile::EndGrowth()
{
    Tweens::Kill(iconBack);
    Tweens::Kill(iconBack->Object);
    iconBack->Object->SetScale({1, 1});
    iconBack->Kind = ImageKind::Simple;
    iconBefore->SetEnabled(false);
}

void GardenTile::ShowGlow()
{
    if (state->showParticles == glow->Emitting) return;
    if (!state->showParticles) return glow->Stop();
    glow->Colors = {{1, 1, 1, 0}, state->particleColor, {1, 1, 1, 0}};
    glow->Play();
}

void GardenTile::SetIsAimedAt(bool on) const
{
    if (on != aim->Enabled()) aim->SetEnabled(on);
}

// The snails run about in the air: on the tile itself the piece that is carried over it would hide them.
void GardenTile::SetHasAlert(bool on)
{
    if (on == (alert != nullptr)) return;
    if (!on) return std::exchange(alert, nullptr)->Destroy();
    alert = Pooler::Spawn<GardenBug>("GardenBug", garden->particles->holder);
    if (!alert) return;
    alert->Object->SetWorldPosition(Object->WorldPosition());
    alert->Init();
}

void GardenTile::Celebrate(float delay)
{
    Run(Feast(delay));
}

Routine GardenTile::Feast(float delay)
{
    co_await Wait(delay);
    garden->particles->AddBurst("GardenFeast", *Object);
    Tweens::Kill(Object);
    Object->SetScale({1, 1});
    Tweens::PunchScale(Object, {0.2f, 0.2f}, 0.5f, 4);
}

// ---- Bar and hints ----

void GardenTile::UpdateIcons()
{
    ClearIcons();
    UpdateBar();
    const GardenLevel* level = garden->model->level.get();
    if (!level) return;
    for (const GardenStateTransition& transition : state->transitions)
    {
        if (!transition.icon || !transition.iconShow || !garden->IsKnown(garden->growth.GetAddition(transition.addition))) continue;
        if (!level->HasAddition(transition.addition)) continue;
        auto* hint = Pooler::Spawn<GardenTileIcon>("GardenTileIcon", marks);
        if (!hint) continue;
        hint->Object->SetPosition({14, 12 - 12.0f * float(icons.size())});
        icons.push_back(hint->Show(transition.icon));
    }
}

void GardenTile::ClearIcons()
{
    for (GardenTileIcon* hint : icons) hint->Remove();
    icons.clear();
}

void GardenTile::UpdateBar()
{
    if (!state->showBar)
    {
        if (bar) std::exchange(bar, nullptr)->Remove();
        return;
    }
    const bool isWinter = garden->growth.IsWinter();
    if (!bar)
    {
        bar = Pooler::Spawn<GardenTileBar>("GardenTileBar", marks);
        if (!bar) return;
        bar->Show(isWinter);
        bar->Object->ToBack();
    }
    bar->SetData(stateRepeats, isWinter ? state->GetLoopCount(stateRepeatsTarget) : state->GetLoopCount() + 1);
}

void GardenTile::Destroy()
{
    SetIsAimedAt(false);
    SetHasAlert(false);
    for (GardenTileIcon* hint : icons) hint->Destroy();
    icons.clear();
    if (bar) std::exchange(bar, nullptr)->Destroy();
    StopRoutines();
    EndGrowth();
    Tweens::Kill(Object);
    iconAnimate->Destroy();
    glow->Stop();
    glow->Clear();
    owed = nullptr;
    customAutoTransition = nullptr;
    inTransition = false;
    garden = nullptr;
    Poolable::Destroy();
}

}
