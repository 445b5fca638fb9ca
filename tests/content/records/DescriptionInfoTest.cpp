#include "content/records/DescriptionInfo.h"

#include <gtest/gtest.h>

using ThornwakeIsland::Data::DescriptionInfo;

TEST(DescriptionInfo, SetsAsideOnlyWhatHasAnId)
{
    DescriptionInfo info;
    info.Title = "Wood";
    info.TitleId = 12;
    info.Subtitle = "dry";
    info.RemoveStrings();
    EXPECT_TRUE(info.Title.IsAbsent());
    EXPECT_EQ(info.Subtitle, "dry");
    info.AddStrings();
    EXPECT_EQ(info.Title, "Wood");
    EXPECT_TRUE(info.Description.IsAbsent());
}
