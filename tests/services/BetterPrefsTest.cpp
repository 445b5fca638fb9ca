#include "services/BetterPrefs.h"
#include "engine/core/Stage.h"

#include <gtest/gtest.h>

using namespace ThornwakeIsland;
using namespace Engine;

TEST(BetterPrefs, KeepMoreThanNumbersAndTexts)
{
    Stage stage;
    DateTime noon = *DateTime::Of(2026, 12, 23, 12);
    BetterPrefs::SetBool("bool", true);
    BetterPrefs::SetVector3("vector", {1, -2.5f, 0});
    BetterPrefs::SetColor("color", {1, 0, 0, 1});
    BetterPrefs::SetDateTime("date", noon);
    BetterPrefs::Save();
    stage.Restart();
    EXPECT_TRUE(BetterPrefs::GetBool("bool"));
    EXPECT_EQ(BetterPrefs::GetVector3("vector"), (Vec3{1, -2.5f, 0}));
    EXPECT_EQ(BetterPrefs::GetString("color"), "#FF0000FF");
    EXPECT_EQ(BetterPrefs::GetColor("color", {}), (Rgba{1, 0, 0, 1}));
    EXPECT_EQ(BetterPrefs::GetDateTime("date"), noon);
}

TEST(BetterPrefs, HaveADefaultForWhatTheyCannotRead)
{
    Stage stage;
    DateTime noon = *DateTime::Of(2026, 12, 23, 12);
    for (const char* text : {"", "soon", "99999999999999999999", "4611686018427387903", "#12", "#GG0000", "[1]"})
    {
        BetterPrefs::Set("key", text);
        EXPECT_EQ(BetterPrefs::GetDateTime("key", noon), noon) << text;
        EXPECT_EQ(BetterPrefs::GetColor("key", {0, 1, 0, 1}), (Rgba{0, 1, 0, 1})) << text;
        EXPECT_EQ(BetterPrefs::GetVector3("key", {1, 2, 3}), (Vec3{1, 2, 3})) << text;
    }
    for (auto [number, isTrue] : {std::pair{5, true}, {0, false}, {-1, false}})
    {
        BetterPrefs::Set("key", number);
        EXPECT_EQ(BetterPrefs::GetBool("key"), isTrue) << number;
    }
    EXPECT_TRUE(BetterPrefs::GetBool("missing", true));
}
