/*
 * Tries the small helpers that read colours and offsets from tables, turn times into numbers and
 * text, write lines and draw random kinds. They hold no state in common, so each test stands
 * alone; only the one that writes a file needs a Stage.
 */
#include "rules/garden/Utilities.h"
#include "engine/core/Stage.h"
#include "rules/garden/GardenTypes.h"

#include <gtest/gtest.h>
#include <set>
#include <stdexcept>

using Engine::Rgba, Engine::TimeSpan, Engine::Vec2;

namespace ThornwakeIsland::Gardens::Utilities
{

TEST(GardenUtilities, ReadWhatTablesSay)
{
    EXPECT_EQ(GetColor32(0x11223344), (Rgba{0x11 / 255.f, 0x22 / 255.f, 0x33 / 255.f, 0x44 / 255.f}));
    EXPECT_EQ(GetColor(0x112233), (Rgba{0x11 / 255.f, 0x22 / 255.f, 0x33 / 255.f, 1}));
    // Text has alpha first, while the number for GetColor32 above has it last.
    EXPECT_EQ(GetValue("#80FF0000", Rgba()), (Rgba{1, 0, 0, 128 / 255.f}));
    // Six digits are not taken as an opaque red: text of another length gives the fallback. The
    // right length with a wrong digit throws instead, and so does half an offset, while an empty
    // offset gives its fallback.
    EXPECT_EQ(GetValue("#FF0000", Rgba{0, 0, 0, 0}), (Rgba{0, 0, 0, 0}));
    EXPECT_THROW(GetValue("#80FF00ZZ", Rgba()), std::invalid_argument);

    EXPECT_EQ(GetValue("3,-14", Vec2()), (Vec2{3, -14}));
    EXPECT_EQ(GetValue("", Vec2{0, -14}), (Vec2{0, -14}));
    EXPECT_THROW(GetValue("3", Vec2()), std::invalid_argument);
}

TEST(GardenUtilities, CountSecondsAndWriteLines)
{
    // 1.9 seconds, multiplied before dividing to stay in whole ticks. Going to a timestamp drops
    // the fraction and gives 1, where rounding would give 2.
    const Engine::DateTime almostTwo = Engine::UnixEpoch + TimeSpan{19 * TimeSpan::PerSecond / 10};
    EXPECT_EQ(ToUnixTimestamp(almostTwo), 1);
    EXPECT_EQ(FromUnixTimestamp(1.9), almostTwo);

    Engine::Stage stage;
    std::string written;
    // Both calls answer false when they have worked. The line end in what is read back was added
    // by the writing.
    EXPECT_FALSE(WriteTextFile(Engine::Files::Cache() + "/bed.txt", "3V;2M"));
    EXPECT_FALSE(Engine::Files::Read(Engine::Files::Cache() + "/bed.txt", written));
    EXPECT_EQ(written, "3V;2M\n");
}

TEST(GardenUtilities, DrawWhatASeasonKnows)
{
    // A thousand draws make it all but certain that each of the 11 winter kinds turns up, so both
    // a missing and a foreign kind would show.
    std::set<GardenAdditionType> drawn;
    for (int i = 0; i < 1000; ++i) drawn.insert(GetRandomEnum<GardenAdditionType>(Season::Winter));
    EXPECT_EQ(drawn.size(), 11u);
    EXPECT_FALSE(drawn.contains(GardenAdditionType::SHOVEL));
}

TEST(GardenUtilities, TellHowLongSomethingTakes)
{
    struct Case
    {
        int Hours, Minutes, Seconds;
        const char *Long, *Short, *Static;
    };
    // At most two units are shown, and smaller ones are cut off: 53 hours and 7 minutes are 2d 5h.
    // Seconds still show at 10m 5s but not at 11m 5s. The static form drops a second unit that is
    // zero, so 1h 0m becomes 1h.
    for (const Case& c : {Case{53, 7, 0, "2d 5h", "2d", "2d5h"}, Case{1, 0, 9, "1h 0m", "1h", "1h"}, Case{1, 5, 0, "1h 5m", "1h", "1h5m"},
                          Case{0, 11, 5, "11m", "11m", "11m"}, Case{0, 10, 5, "10m 5s", "10m", "10m5s"}, Case{0, 5, 0, "5m 0s", "5m", "5m"},
                          Case{0, 0, 0, "0s", "0s", "0s"}, Case{0, 0, -7, "-7s", "-7s", "-7s"}})
    {
        const TimeSpan span{((c.Hours * 60LL + c.Minutes) * 60 + c.Seconds) * TimeSpan::PerSecond};
        EXPECT_EQ(SpanToTime(span), c.Long);
        EXPECT_EQ(SpanToTimeShort(span), c.Short);
        EXPECT_EQ(SpanToTimeStatic(span), c.Static);
    }
}

}
