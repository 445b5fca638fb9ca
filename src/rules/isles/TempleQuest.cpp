#include "rules/isles/TempleQuest.h"

#include "content/reading/TakeUntil.h"

#include <algorithm>
#include <charconv>
#include <fmt/format.h>

namespace ThornwakeIsland::Logic
{

using namespace Engine;

const TempleData::Payment* TempleData::Next() const
{
    static constexpr Payment Payments[] = {{300, 1}, {500, 2}, {700, 3}, {900, 5}, {1200, 10}};
    return currentStage < LastStage ? &Payments[std::max(currentStage, -1) + 1] : nullptr;
}

void TempleData::UnlockProductions(std::string_view numbers)
{
    while (!numbers.empty())
    {
        std::string_view part = Data::TakeUntil(numbers, '_');
        int number = -1;
        std::from_chars(part.data(), part.data() + part.size(), number);
        if (number >= 0 && number < int(TemplePools.size())) productionsUnlocked |= 1 << number;
    }
}

std::string TempleData::ToString() const
{
    auto word = [](bool value) { return value ? "True" : "False"; };
    return fmt::format("Stage: {}, initiated: {}, completed: {}", currentStage, word(isInitialized), word(isCompleted));
}

double TempleRewardSettings::AmountAfter(TimeSpan time) const
{
    return std::clamp(time.TotalSeconds() / SecondsPerCoral, 0.0, double(MaxAmount));
}

DateTime NextTempleDay(DateTime now)
{
    const TimeSpan begins = TimeSpan::FromMinutes(5);
    DateTime today = now.Midnight() + begins;
    return now < today ? today : today + TimeSpan::FromDays(1);
}

}
