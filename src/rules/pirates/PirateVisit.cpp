#include "rules/pirates/PirateVisit.h"

#include "engine/core/Random.h"
#include "rules/pirates/Pirates.h"

#include <algorithm>
#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static DateTime At(double minutes)
{
    return UnixEpoch + TimeSpan::FromMinutes(minutes);
}

PirateVisit::PirateVisit(const PirateVisitSettings& settings, DateTime now)
{
    double start = settings._start, minutes = (now - UnixEpoch).TotalMinutes();
    if (settings._delay > 0) start += std::floor((minutes - start) / settings._delay) * settings._delay;
    Start = At(start);
    End = At(start + settings._duration);
    Return = At(start + settings._delay);
}

std::string PirateVisit::ToString(DateTime now) const
{
    auto date = [](DateTime time) { return time.Write("MM/dd/yyyy HH:mm:ss"); };
    auto span = [](TimeSpan time)
    { return fmt::format("{}.{:02}:{:02}:{:02}", time.Days(), time.Hours(), time.Minutes(), time.Seconds()); };
    return fmt::format("Visit - current: {}, start: {}, end: {}, return: {}, duration: {}, delay: {}", date(now), date(Start), date(End),
                       date(Return), span(End - Start), span(Return - Start));
}

// ---- Cycles ----

static bool IsStuck(const PirateData& data)
{
    const CaptainPartData& captain = data.captain;
    return data.isRewarded && !captain.currentStory.empty() && captain.previousStory == captain.currentStory;
}

bool PirateCycle::IsOver(const PirateData& data, const PirateVisitSettings& settings, DateTime now)
{
    if (std::abs(settings._start - data.timestamp) <= 0.0001) return IsStuck(data);
    bool isAhead = At(data.timestamp) > now + TimeSpan::FromMinutes(settings._delay); // from when a clock was years ahead
    return isAhead || now >= At(data.timestamp + settings._delay);
}

// In the order of chance: those that lose their throw come first.
static std::vector<ChallengeType> Shuffled(std::vector<ChallengeType> challenges)
{
    std::vector<ChallengeType> late;
    std::erase_if(challenges,
                  [&late](ChallengeType challenge)
                  {
                      bool isLate = Random::Shared().Value() > 0.5f;
                      if (isLate) late.push_back(challenge);
                      return isLate;
                  });
    challenges.insert(challenges.end(), late.begin(), late.end());
    return challenges;
}

void PirateCycle::Begin(PirateData& data, const PirateSettings& settings)
{
    if (IsStuck(data)) data.isRewarded = false;
    data.timestamp = settings.Visit._start;
    data.isCompleted = data.seenIntro = false;
    data.challengeIndex = 0;
    std::vector<ChallengeType> told = {ChallengeType::FIGHT, ChallengeType::GRIND, ChallengeType::BET};
    std::erase_if(told, [](ChallengeType challenge) { return !Pirates::CanTell(challenge); });
    data.challenges = Shuffled(told);
    data.challenges.push_back(ChallengeType::CAPTAIN);

    auto tierOf = [&data](ChallengeType challenge) { return int(std::ranges::find(data.challenges, challenge) - data.challenges.begin()); };
    data.fight = Pirates::MakeFight(tierOf(ChallengeType::FIGHT));
    data.grind = Pirates::MakeGrind(tierOf(ChallengeType::GRIND), settings.NumOfTries);
    data.bet = Pirates::MakeBet(tierOf(ChallengeType::BET));
    CaptainPartData& captain = data.captain;
    if (captain.currentStory.empty()) captain = {};
    if (!data.isRewarded && captain.currentStory != CaptainPartData().currentStory) captain.previousStory = captain.currentStory;
}

bool PirateCycle::IsRewardDue(const PirateData& data)
{
    const CaptainPartData& captain = data.captain;
    return data.isRewarded && !captain.previousStory.empty() && captain.previousStory != captain.currentStory;
}

bool PirateCycle::IsFailureDue(const PirateData& data)
{
    const CaptainPartData& captain = data.captain;
    return !data.isRewarded && !captain.previousStory.empty() && captain.previousStory == captain.currentStory;
}

ChallengeType PirateCycle::Current(const PirateData& data)
{
    bool isThere = data.challengeIndex >= 0 && size_t(data.challengeIndex) < data.challenges.size();
    return isThere ? data.challenges[size_t(data.challengeIndex)] : ChallengeType::CAPTAIN;
}

bool PirateCycle::Advance(PirateData& data)
{
    int last = int(data.challenges.size()) - 1;
    if (data.challengeIndex < last)
    {
        ++data.challengeIndex;
        return false;
    }
    data.isCompleted = data.isRewarded = true;
    data.lastCompleted = data.timestamp;
    return true;
}

}
