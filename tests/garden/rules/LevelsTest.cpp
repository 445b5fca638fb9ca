#include "garden/rules/GardenPlayer.h"
#include "rules/garden/GardenModel.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Gardens
{

class LevelsTest : public testing::TestWithParam<Season>
{
};
INSTANTIATE_TEST_SUITE_P(Gardens, LevelsTest, testing::Values(Season::Summer, Season::Winter),
                         [](const auto& season) { return season.param == Season::Summer ? "Summer" : "Winter"; });

// Whoever changes a level, or what grows, sees here whether it can still be won.
TEST_P(LevelsTest, CarefulPlayersWinThem)
{
    constexpr int Games = 100;
    Growth garden;
    garden.ReadGrowth(GetParam());
    GardenModel model(garden);
    int last = 0;
    for (model.NextLevel(1, true); model.level->level > last; model.NextLevel(1, true))
    {
        last = model.level->level;
        int won = 0, earliest = 1000;
        for (int game = 0; game < Games; ++game)
        {
            Engine::Random::Shared().Seed(uint64_t(game));
            GardenLevel level(garden, model.level->levelData);
            GardenPlayer player(garden, level);
            EndGameType end = player.Play();
            won += end == EndGameType::WIN;
            if (end == EndGameType::NO_SPACE) earliest = std::min(earliest, player.Moves());
        }
        EXPECT_GE(won, Games / 2) << "level " << last << " is too hard";
        EXPECT_GE(earliest, 10) << "level " << last << " has no room for the first pieces";
    }
    EXPECT_GE(last, GetParam() == Season::Summer ? 30 : 16);
}

}
