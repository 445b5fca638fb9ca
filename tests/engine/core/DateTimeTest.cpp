#include "engine/core/values/DateTime.h"

#include <gtest/gtest.h>

using namespace Engine;

TEST(DateTime, KnowsTheCalendar)
{
    DateTime day = *DateTime::Of(2024, 2, 29, 23, 59, 58);
    EXPECT_EQ(day.Ticks, 638'448'479'980'000'000);
    DateTime next = day + TimeSpan::FromSeconds(2.5);
    EXPECT_EQ(next.Write("yyyy-MM-dd HH:mm:ss.f"), "2024-03-01 00:00:00.5");
    EXPECT_EQ(next.Midnight(), *DateTime::Of(2024, 3, 1));
    EXPECT_EQ(DateTime::Of(1970, 1, 1), UnixEpoch);
    EXPECT_EQ(DateTime::Max().Write("dd/MM/yyyy"), "31/12/9999");
    EXPECT_EQ(DateTime().Write("yyyy"), "0001");
}

TEST(DateTime, ReadsAndWritesByPattern)
{
    struct Case
    {
        const char* Pattern;
        const char* Text;
        const char* Same; // in the longest pattern; null when it can't be read
    };
    for (const Case& c : {
             Case{"dd/MM/yyyy HH:mm:ss", "24/12/2026 08:30:05", "2026-12-24 08:30:05.0000000"},
             Case{"yyyy-MM-dd", "2026-12-24", "2026-12-24 00:00:00.0000000"},
             Case{"yyyy-dd-MM hh:mm:ss.ffffff", "2026-24-12 12:30:05.000120", "2026-12-24 00:30:05.0001200"},
             Case{"yyyy-MM-ddTHH:mm:ssZ", "2026-12-24T08:30:05Z", "2026-12-24 08:30:05.0000000"},
             Case{"yyyy-MM-dd", "2026-02-29", nullptr},
             Case{"yyyy-MM-dd", "2026-2-3", nullptr},
             Case{"yyyy-MM-dd", "2026-12-24 ", nullptr},
             Case{"yyyy-MM-dd", "2026/12/24", nullptr},
             Case{"yyyy-MM-dd", "+026-12-24", nullptr},
             Case{"HH:mm", "24:00", nullptr},
             Case{"yyyy-MM-dd", "", nullptr},
         })
    {
        SCOPED_TRACE(c.Text);
        std::optional<DateTime> moment = DateTime::Read(c.Text, c.Pattern);
        ASSERT_EQ(moment.has_value(), c.Same != nullptr);
        if (!moment) continue;
        EXPECT_EQ(moment->Write("yyyy-MM-dd HH:mm:ss.fffffff"), c.Same);
        EXPECT_EQ(moment->Write(c.Pattern), c.Text);
    }
}

TEST(DateTime, StopsAtItsEndsInsteadOfOverflowing)
{
    EXPECT_EQ(DateTime() - TimeSpan::FromDays(1), DateTime());
    EXPECT_EQ(DateTime::Max() + TimeSpan::Max(), DateTime::Max());
    EXPECT_EQ(DateTime::Max() + TimeSpan::Min(), DateTime());
    EXPECT_EQ(TimeSpan::Max() + TimeSpan::FromSeconds(1), TimeSpan::Max());
    EXPECT_EQ(-TimeSpan::Min(), TimeSpan::Max());
    EXPECT_EQ(TimeSpan::FromDays(1e300), TimeSpan::Max());
    EXPECT_EQ(TimeSpan::FromSeconds(0.29).Ticks, 2'900'000);
    EXPECT_EQ(TimeSpan::FromMinutes(-90.5).Minutes(), -30);
}
