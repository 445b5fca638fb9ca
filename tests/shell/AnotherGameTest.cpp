#include "YearOnTheIsland.h"

#include "content/records/game/World.h"
#include "events/isles/DamselIsleView.h"
#include "events/isles/DamselManager.h"
#include "events/isles/TempleManager.h"
#include "events/pirates/PirateManager.h"
#include "rules/isles/IsleWords.h"
#include "save/SaveLoad.h"
#include "shell/game/Game.h"

#include <algorithm>

using namespace Engine;
using namespace ThornwakeIsland;
using Data::Collection;

// Another game moves in while a season is on, the pirates are here, a tower grows and the temple is seen.
TEST_F(YearOnTheIsland, BeginsAnewInAnotherGame)
{
    GoTo(2026, 10, 24); // a Saturday
    ASSERT_EQ(Start(), "");
    AnswerStories();
    const std::string other = *Collection::SaveLoad().GameDataToByteArray(Collection::GameData());

    Know({"explore_meadow", "explore_waterfall", "explore_valley", "explore_bay"});
    stage.Run(65);
    AnswerByLuck();
    TempleManager::instance->Load();
    stage.Run(3);
    AnswerByLuck();
    Logic::Isles::OnCastleStage.Raise(4);
    EXPECT_EQ(Collection::Flavor, "halloween");
    EXPECT_TRUE(IsOpen("explore_graveyard") && IsOpen("explore_damsel") && IsOpen("explore_pirates"));
    ASSERT_TRUE(TempleManager::instance->IsInitialized());
    ASSERT_EQ(PirateManager::instance->State().Type, PirateStateType::Active);
    ASSERT_TRUE(PirateManager::instance->ForceFlagReward("flag01_r"));

    ASSERT_TRUE(Game::ReloadWithGame(other));
    stage.Run(2);
    ASSERT_TRUE(stage.RunUntil(&Game::IsReady, 10));
    stage.Run(65);
    EXPECT_EQ(Collection::Flavor, "");
    for (const char* place : {"explore_graveyard", "explore_damsel", "explore_pirates", "explore_pier"})
        EXPECT_FALSE(IsOpen(place)) << place;
    EXPECT_FALSE(DamselManager::instance->IsTeased() || DamselManager::instance->IsleView());
    EXPECT_FALSE(TempleManager::instance->IsInitialized() || Sees("temple isle"));
    EXPECT_EQ(PirateManager::instance->State().Type, PirateStateType::Init);

    // It has all of them from the beginning.
    Know({"explore_meadow", "explore_waterfall", "explore_valley", "explore_bay"});
    stage.Run(65);
    EXPECT_TRUE(IsTold("story_halloween_intro") && IsTold("story_damsel_tease") && IsTold("story_pirates_first_intro"));
    EXPECT_EQ(DamselManager::instance->Data().currentStage, 1);
    EXPECT_EQ(std::ranges::count(PirateManager::instance->State().Data->flags, 0), 28);
}
