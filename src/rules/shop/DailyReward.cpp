/*
 * Runs the streak of daily parcels: which day it is, whether its parcel can still be opened and
 * what it holds. Load takes day and contents from the settings and the streak from the kept
 * record. State only describes, while Collect enters the day into the streak, saves it and hands
 * out the reward. Rewards are chosen by the number of days in the streak, so results differ before
 * and after the day is counted.
 */
#include "rules/shop/DailyReward.h"

#include "content/reading/Json.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "content/store/KeptRecord.h"
#include "engine/core/Log.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/people/PersonHelper.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Json;

static constexpr int Tenth = 10; // in each tenth parcel of a streak lies somebody who helps

DateTime DailyRewardData::Start() const
{
    return Data::Hourglass::ConvertFromUnixTimestamp(std::floor(start));
}

// Whether a text came that wasn't read yet. An empty one is none.
static bool IsNew(std::string& before, const char* key)
{
    std::string text = GlobalSettings::GetString(key);
    if (text.empty() || text == before) return false;
    // Remembered before anybody tries to read it, so a broken text is logged once and not at each
    // Load.
    before = std::move(text);
    return true;
}

void DailyReward::Load()
{
    if (IsNew(contentText, "dailyRewardContent"))
    {
        if (auto read = DailyRewardContent::Read(contentText))
            content = *read;
        else
            Log::Error("the daily parcels can't be read: " + contentText);
    }
    if (IsNew(dataText, "dailyRewardData"))
    {
        // Read into a fresh record, so a text that fails halfway, or has no day above 0, leaves
        // the old day in place.
        DailyRewardData day;
        if (Json::Read(dataText).Into(day) && day.IsKnown())
            data = day;
        else
            Log::Error("the day can't be read: " + dataText);
    }
    // Emptied first, so that no days of the previous streak remain if the record fills in nothing.
    info = {};
    Data::KeptRecord::Read(Key, info);
}

int DailyReward::LastDay(int day) const
{
    int last = 0;
    for (int each : info.Collected)
        if (each <= day) last = std::max(last, each);
    return last;
}

// Who has opened tomorrow's parcel has had today's. Days beyond that were opened by a wrong clock: waiting for them could take years.
bool DailyReward::CanCollect(int day) const
{
    // On day 100, a last day of 99 allows it, while 100 or 101 refuses it. Day 105 is past the
    // limit of 101 and ignored.
    return day > 0 && LastDay(day + 1) < day;
}

bool DailyReward::CanReset(int day) const
{
    int last = LastDay(day);
    // A last day of 99 continues on day 100; 98 leaves a gap of 2 and breaks the streak. Without a
    // collected day there is nothing to reset.
    return last > 0 && day - last > 1;
}

DailyRewardType DailyReward::Reward(int day, int offset) const
{
    return content.GetReward((CanReset(day) ? 0 : int(info.Collected.size())) + offset);
}

DailyRewardState DailyReward::State() const
{
    int today = data.timestamp;
    DailyRewardState state;
    state.isActive = data.IsKnown();
    state.isReset = CanReset(today);
    state.isCollected = !CanCollect(today);
    // Once today is collected it is already among the days, so one step back gives today's parcel
    // and no step gives tomorrow's.
    state.currentReward = Reward(today, state.isCollected ? -1 : 0);
    state.nextReward = Reward(today, state.isCollected ? 0 : 1);
    state.place = state.isReset ? 0 : std::min(int(info.Collected.size()), content.Count() - 1);
    state.start = data.Start();
    state.end = state.start + TimeSpan::FromDays(1);
    state.days = state.isReset ? 0 : info.Count;
    return state;
}

void DailyReward::Count(int day)
{
    // A broken streak has to go before today is added; afterwards the gap would no longer show.
    if (CanReset(day)) info = {};
    info.Collected.push_back(day);
    ++info.Count;
    // Drops the oldest day when there are more than the content has parcels; Count goes on rising.
    if (int(info.Collected.size()) > content.Count()) info.Collected.erase(info.Collected.begin());
    Data::KeptRecord::Write(Key, info);
}

std::optional<Data::ItemModifier> DailyReward::Collect()
{
    if (!data.IsKnown() || !CanCollect(data.timestamp)) return {};
    // Comes first because the helper, the season and the reward below use the streak with today in
    // it. It also makes a second call on the same day return nothing.
    Count(data.timestamp);
    // True for the 10th, 20th and 30th day of a streak; a missed day starts the count again.
    if (info.Count % Tenth == 0) Show::Unfolded(Logic::PersonHelper::GenerateConsumablePerson());
    std::optional<Data::ItemModifier> reward = OfTheSeason(info.Count);
    if (!reward) reward = content.GainReward(Reward(data.timestamp, 0)); // better by a day than the parcel looked
    Logic::ItemExtension::Change(reward->Item, {.Current = reward->Current}, Logic::ResourceChangeType::Gain, "DailyReward",
                                 reward->Item->Id.View());
    return reward;
}

}
