#include "ui/text/DisplayUtil.h"
#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/draw/pictures/Sprites.h"
#include "rules/installation/Installation.h"

#include <gtest/gtest.h>

namespace ThornwakeIsland
{

struct NumberCase
{
    float Current, Max;
    bool ShowCurrent, ShowMax, ShowSign;
    const char* Text;
};

TEST(DisplayUtil, WritesNumbersShort)
{
    for (const NumberCase& c : {
             NumberCase{999, 0, true, false, false, "999"},
             NumberCase{1000, 0, true, false, false, "1K"},
             NumberCase{1250, 0, true, false, false, "1.3K"},
             NumberCase{1e6f, 0, true, false, false, "1.0M"},
             NumberCase{1500, 0, true, false, true, "+1.5K"},
             NumberCase{-0.2f, 0, true, false, true, "-1"},
             NumberCase{-3, 0, true, false, false, "3"},
             NumberCase{0, 0, true, false, true, "0"},
             NumberCase{NAN, NAN, true, false, true, "0"},
             NumberCase{2.2f, 10.8f, true, true, true, "3/10"},
         })
        EXPECT_EQ(DisplayUtil::ToString(c.Current, c.Max, c.ShowCurrent, c.ShowMax, c.ShowSign), c.Text);

    EXPECT_EQ(DisplayUtil::Format(1045, 2), "1.05K");
    EXPECT_EQ(DisplayUtil::Format(1'500'000, 0), "2M");

    Data::Amount endless;
    endless.Unlimited = true;
    EXPECT_EQ(DisplayUtil::ToString(endless, true, true), "∞");
    Data::ItemModifier wood;
    wood.Current = 1500;
    EXPECT_EQ(DisplayUtil::ToString(wood), "1.5K/h");
    EXPECT_EQ(DisplayUtil::ToString(List<Data::Person*>{nullptr, nullptr}), "@x2");
}

struct TimeCase
{
    int Hours, Minutes;
    double Seconds;
    bool UseDays, UseHours;
    const char* Text;
};

TEST(DisplayUtil, CountsTimesDown)
{
    for (const TimeCase& c : {
             TimeCase{53, 0, 0, true, true, "2d 5h"},
             TimeCase{26, 5, 0, false, true, "26h 5m"},
             TimeCase{1, 15, 7, false, false, "75:07"},
             TimeCase{23, 0, 0, true, false, "1380:00"},
             TimeCase{0, 0, 59.9, true, true, "00:59"},
             TimeCase{-1, 0, 0, true, true, "00:00"},
         })
        EXPECT_EQ(DisplayUtil::ToString(TimeSpan::FromSeconds(c.Hours * 3600 + c.Minutes * 60 + c.Seconds), c.UseDays, c.UseHours, false),
                  c.Text);
}

TEST(DisplayUtil, PutsIconsIntoTexts)
{
    Data::Installation::Init();
    Data::Collection::AddIcons(Engine::Sprites::Folder("names"));
    EXPECT_EQ(DisplayUtil::ReplaceWithIcons("Take {geS} or {nothing}, {not a word} {"),
              "Take <b><i><sprite name=\"geS\"></i></b> or , {not a word} {");
    ShopManager::PriceTag price;
    price.Value = -40;
    price.Icon = Engine::Sprites::Get("geS");
    EXPECT_EQ(DisplayUtil::ToString(price), "40 <b><i><sprite name=\"geS\"></i></b>");
    EXPECT_EQ(DisplayUtil::ToString(price, false), "40<b><i><sprite name=\"geS\"></i></b>");
    EXPECT_EQ(DisplayUtil::ToStringFit(price), "40 <sprite name=\"geS\">");
    EXPECT_EQ(DisplayUtil::ToString(price.Icon, false), "<b><sprite name=\"geS\"></b>");
    price.Value = -2500.5f;
    EXPECT_EQ(DisplayUtil::ToString(price), "2.5K <b><i><sprite name=\"geS\"></i></b>");
    EXPECT_EQ(DisplayUtil::ToString(price, true, false, false), "-2500.5 <b><i><sprite name=\"geS\"></i></b>");
}

}
