/*
 * Checks how a downloaded level table is taken up, kept and asked for again. An answer goes
 * through Take into a fresh model, and the number of the first level opened then tells which table
 * is in play. No model outlives its call, so a table that shows up again later must come from the
 * kept copy.
 */
#include "rules/garden/LevelDownload.h"
#include "engine/core/Stage.h"
#include "engine/device/Files.h"
#include "rules/garden/GardenModel.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland::Gardens
{

constexpr const char* Address = "https://levels.example/23.txt";

static std::string Row(int level, const std::string& more = "")
{
    return std::to_string(level) + ",C,E,N,,5,,2,,,,,,100,,,,40,30,,30,,,,," + more;
}

class LevelDownloads : public testing::Test
{
protected:
    // The first level of a garden that is opened now, after such an answer.
    int Open(const std::string& answer = "", int status = 200)
    {
        Growth garden;
        garden.ReadGrowth(Season::Summer);
        GardenModel model(garden);
        // Without an answer and with status 200 nothing is taken, so a bare Open() shows what
        // earlier calls left behind, or level 1 where nothing was kept.
        if (!answer.empty() || status != 200) LevelDownload::Take(model, Address, {status, answer, ""});
        model.NextLevel();
        return model.level->level;
    }

    Engine::Stage stage;
};

TEST_F(LevelDownloads, AreKeptUntilBetterOnesCome)
{
    EXPECT_FALSE(LevelDownload::IsNeeded(Season::Summer, ""));
    EXPECT_TRUE(LevelDownload::IsNeeded(Season::Summer, Address));
    EXPECT_EQ(Open(), 1);
    EXPECT_EQ(Open("Id,Rarity\r\n" + Row(5, ",9") + "\r\n6,cut off"), 5);
    EXPECT_FALSE(LevelDownload::IsNeeded(Season::Summer, Address));
    // What is kept belongs to one address, so another address calls for a download even though a
    // good table is there.
    EXPECT_TRUE(LevelDownload::IsNeeded(Season::Summer, "https://levels.example/24.txt"));

    const std::string hotel = "<html><body>Welcome, dear guest!\n1, 2, 3, and you are in</body></html>";
    std::string commas(100'000, ',');
    for (const std::string& useless : {std::string(), hotel, "5" + commas, "5," + std::string(100'000, '"'), Row(5).substr(0, 40)})
        EXPECT_EQ(Open(useless), 5) << "the last good table is played on";
    EXPECT_EQ(Open(Row(7), 500), 5);
}

TEST_F(LevelDownloads, ComeAgainWhenTheyCouldNotBeKept)
{
    stage.Disk().Room = 0;
    EXPECT_EQ(Open(Row(5)), 5) << "they are played all the same";
    EXPECT_TRUE(LevelDownload::IsNeeded(Season::Summer, Address));
    stage.Disk().Room = 1'000'000;
    Open(Row(5));
    // Having once loaded from this address must not be enough: with the kept file emptied, a
    // download is needed again and play falls back to level 1.
    ASSERT_FALSE(Engine::Files::WriteWhole(LevelDownload::CacheFile(Season::Summer), ""));
    EXPECT_TRUE(LevelDownload::IsNeeded(Season::Summer, Address));
    EXPECT_EQ(Open(), 1);
}

}
