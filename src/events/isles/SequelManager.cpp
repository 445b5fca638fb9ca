#include "events/isles/SequelManager.h"

#include "content/records/places/Explore.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Texture.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "rules/installation/Installation.h"
#include "services/BetterPrefs.h"
#include "story/StoryManager.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;
using Data::Installation;

static constexpr const char* ShowNew = "pi2_show_new";

static Data::Explore* FindIfLoaded(const char* place)
{
    return Installation::IsGameDataLoaded() ? Collection::GetObject<Data::Explore>(place) : nullptr;
}

static constexpr const char* Beyond = "explore_pi2";

static Data::Explore* Target()
{
    return FindIfLoaded(Beyond);
}

// What the story about the sequel writes down in the game.
static bool HasSeen()
{
    return Collection::TryGetInt("pi2_crosspromo_seen").value_or(0) > 0;
}

static bool IsPlayingAlready()
{
    return Collection::TryGetInt("pi2_crosspromo_already_playing").value_or(0) > 0;
}

void SequelManager::OnCreate()
{
    instance = this;
    button->SetActive(false);
    Collection::OnBeforeLoaded.Add(this, [this] { RestartTrigger(true); });
    Game::OnGameChanged.Add(this, [this](bool isReady) { RestartTrigger(!isReady); });
    MapVisitor::Join(this, {.Uncover =
                                [this](RevealedArea& seen)
                            {
                                if (!HasFow()) seen.AddIsle(Fow.Place, Fow.Size);
                            },
                            .Draw = [this](std::vector<MapChunk>& over) { DrawIsland(over); },
                            .NewsAt = [this] { return ShouldShow() ? button : nullptr; },
                            .ShowNews = [this] { return ShowIt(); },
                            .HoldsMap = true,
                            .MustBeWanted = [](const Data::Explore& site) { return site.Id == Beyond; }});
}

bool SequelManager::HasFow() const
{
    return !Target() || LockExtension::IsSealed(Target());
}

bool SequelManager::ShouldShow() const
{
    return BetterPrefs::GetBool(ShowNew) && !HasFow(); // the preference may come from another game
}

void SequelManager::SetShouldShow(bool should)
{
    BetterPrefs::SetBool(ShowNew, should);
    BetterPrefs::Save();
}

// ---- How it comes ----

void SequelManager::RestartTrigger(bool pause)
{
    announcing.Stop();
    if (!pause && Target()) Run(announcing, Announce());
}

Routine SequelManager::Announce()
{
    co_await While([] { return std::ranges::any_of(Collection::GetStories(), &Data::Story::IgnoreInterupt); });
    co_await Until(
        []
        {
            Data::Explore* palms = FindIfLoaded("explore_palms");
            return GameMember::Find<ExploreMapView>() && palms && palms->Discover && !BaseExtension::IsEmpty(palms->Discover->Amount);
        });
    co_await While(&StoryManager::IsAnythingTold);
    if (HasFow())
    {
        SetShouldShow(true);
        LocationExtension::Unlock(Target());
    }
    if (!LockExtension::IsLocked(Target())) LocationExtension::Lock(Target()); // it is seen, but nobody can go there
    ExploreMapView::ShowChange();

    co_await While(&StoryManager::IsAnythingTold);
    if (ShouldShow())
    {
        GameMember::Find<ExploreMapView>()->Open();
        co_await Until([this] { return !ShouldShow() && !StoryManager::IsAnythingTold() && HasSeen(); });
        co_await Wait(0.2f);
    }
    isIslandRevealed = HasSeen();
    ExploreMapView::ShowChange();
}

// ---- On the map ----

void SequelManager::DrawIsland(std::vector<MapChunk>& chunks)
{
    const Data::Slot* slot = HasFow() ? nullptr : SlotExtension::GetSlotByOwnerId(Target());
    const Texture* picture = isIslandRevealed ? mapAfter : mapBefore;
    button->SetActive(slot && !IsPlayingAlready());
    if (!slot || !picture) return;
    Vec2 offset = isIslandRevealed ? offsetAfter : offsetBefore;
    chunks.push_back({{slot->PosX + offset.X, offset.Y - slot->PosY, float(picture->Width()), float(picture->Height())}, picture});
}

Routine SequelManager::ShowIt()
{
    co_await Wait(0.5f);
    OnClick();
    SetShouldShow(false);
}

void SequelManager::OnClick()
{
    GameMember::Find<ExploreMapView>()->Close();
    StoryManager::CreateStory("story_pelmar_island_2_post_release", Target(), {}, 10000, true);
}

}
