#pragma once

#include "engine/core/Asked.h"
#include "engine/core/values/DateTime.h"
#include "rules/shop/DailyRewardContent.h"

#include <functional>
#include <limits>

namespace ThornwakeIsland
{

// One day of the daily parcel, as the server counts days.
struct DailyRewardData
{
    int timestamp = -1; // its number; -1 as long as nobody knows
    double start = 0;   // in milliseconds since 1970

    bool IsKnown() const { return timestamp > 0; }
    Engine::DateTime Start() const;

    template<class Io> void Fields(Io& field)
    {
        field("timestamp", timestamp);
        field("start", start);
    }
};

// The days of the running streak, the oldest first. Of a long one only the last are kept, but all are counted.
struct DailyRewardInfo
{
    std::vector<int> Collected;
    int Count = 0;

    template<class Io> void Fields(Io& field)
    {
        field("Collected", Collected);
        field("Count", Count);
    }
};

struct DailyRewardState
{
    bool isActive = false; // there is a day to speak of
    bool isReset = false;  // a day was missed
    bool isCollected = false;
    DailyRewardType currentReward{}, nextReward{}; // what today's parcel looks like, and the one after it
    int place = 0;                                 // of the next one to be opened, in the order of the days
    Engine::DateTime start, end;                   // of the day
    int days = 0;                                  // collected without a gap
};

// The parcel that comes every day. They get better as long as no day is missed, and beside what is in each tenth there is somebody,
// folded, who helps three times.
class DailyReward
{
public:
    static constexpr const char* Key = "dailyReward"; // under which the streak is kept

    // Some seasons send something else. Answers it for the day of the streak, or nothing.
    static inline Engine::Asked<std::optional<Data::ItemModifier>(int)> OfTheSeason;

    std::function<void()> OnComplete; // the player has seen what was in it

    // Of a new day, or another game. What can't be read leaves content and day as they were.
    void Load();

    DailyRewardState State() const;
    const DailyRewardContent& Content() const { return content; }
    const DailyRewardData& Data() const { return data; }

    // Opens today's parcel: what was in it is in store by then. None when there is none today.
    std::optional<Data::ItemModifier> Collect();

    bool CanCollect(int day) const;
    bool CanReset(int day) const;
    DailyRewardType Reward(int day, int offset) const;

    int MaxId() const { return LastDay(std::numeric_limits<int>::max()); } // of all that were collected
    int FakeId(int offset) const { return MaxId() + offset; }              // a day to try parcels with

private:
    int LastDay(int day) const; // the last one collected up to this day; 0 when there is none
    void Count(int day);

    DailyRewardContent content = DailyRewardContent::BuiltIn();
    DailyRewardInfo info;
    DailyRewardData data;
    std::string contentText, dataText; // the texts that were read last, to see whether they have changed
};

}
