#include "support/Playing.h"

#include "content/store/Collection.h"
#include "engine/device/Preferences.h"

using namespace ThornwakeIsland;
using namespace Engine;
using Data::Collection;

using ConversionValue = Playing;

TEST_F(ConversionValue, CountsWholeDollarsAndNeverFalls)
{
    ASSERT_EQ(Start(), "");
    struct Case
    {
        int Cents, Value;
    };
    for (const Case& c :
         {Case{0, 0}, Case{99, 0}, Case{100, 1}, Case{499, 4}, Case{250, 4}, Case{-100, 4}, Case{6300, 63}, Case{10000, 63}})
    {
        Collection::SetTotalUSDValue(c.Cents);
        stage.Run(0.1);
        Preferences::Reload();
        EXPECT_EQ(Preferences::GetInt("conversionValue"), c.Value) << c.Cents;
    }
    Quit();
    ASSERT_EQ(Start(), "");
    Collection::SetTotalUSDValue(499);
    stage.Run(0.1);
    EXPECT_EQ(Preferences::GetInt("conversionValue"), 63) << "after a restart";
}
