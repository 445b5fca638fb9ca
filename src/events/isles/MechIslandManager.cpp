#include "events/isles/MechIslandManager.h"

#include "content/records/places/Explore.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Sprites.h"
#include "island/map/MapVisitor.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/language/Gain.h"
#include "rules/wants/WantManager.h"
#include "rules/wants/Wants.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static constexpr const char* Settlement = "explore_MEH_settlement";

void MechIslandManager::OnCreate()
{
    instance = this;
    GameMember::Join(Place::MechIsland, this);
    MapVisitor::Join(this, {.Uncover =
                                [](RevealedArea& seen)
                            {
                                if (!Logic::LockExtension::IsLocked(Collection::GetObject(Settlement))) seen.AddIsle({684, 1728}, 440);
                            },
                            .Draw = [this](std::vector<MapChunk>& over) { DrawIsland(over); }});
}

void MechIslandManager::Load()
{
    Run(welcoming, Welcome());
}

// The story of the welcome is told as soon as its want can fire.
Routine MechIslandManager::Welcome()
{
    co_await Until(&Game::IsReady);
    for (;; co_await Wait(1))
    {
        Data::Want* want = Logic::Wants::GetWant("create_story_welcome_to_mech_island");
        auto* cavern = Collection::GetObject("explore_cavern");
        if (!want || !cavern || Logic::BaseExtension::IsEmpty(want->Amount)) co_return;
        Logic::CheckInfo check = Logic::WantManager::TriggerWant(want, cavern);
        if (!check.CanTrigger) continue;
        Logic::Gain::Parse({.Origin = cavern, .Want = want, .CheckInfo = check});
        co_return;
    }
}

void MechIslandManager::DrawIsland(std::vector<MapChunk>& chunks) const
{
    if (!mapNormal || !mapCrater) return;
    const auto* settlement = Collection::GetObject(Settlement);
    if (!settlement) return;
    bool hasCrater =
        std::ranges::any_of(settlement->Memory, [](const Text& memory) { return memory == "volcano_general_meet_killswitch_done"; });
    chunks.push_back({{485, 1406, mapCrater->Size.X, mapCrater->Size.Y}, nullptr, hasCrater ? mapCrater : mapNormal});
}

}
