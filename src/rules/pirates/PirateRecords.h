#pragma once

#include "rules/stories/StoryReward.h"

#include <string>
#include <vector>

// What the pirates' visits are told from outside, and what a game remembers of them. All of it is kept as JSON.
namespace ThornwakeIsland
{

// When they come. In minutes since 1970.
struct PirateVisitSettings
{
    double _start = 0;
    double _delay = 0; // from one visit to the next
    double _duration = 0;

    template<class Io> void Fields(Io& field)
    {
        field("_start", _start);
        field("_delay", _delay);
        field("_duration", _duration);
    }
};

struct PirateRewards
{
    std::vector<std::string> Flags = BuiltInFlags();          // what stands behind the line below tells the colour: r is red
    std::vector<StoryReward> SmallRewards = BuiltInRewards(); // a table for each challenge of a visit

    static std::vector<std::string> BuiltInFlags();
    static std::vector<StoryReward> BuiltInRewards();

    template<class Io> void Fields(Io& field)
    {
        field("Flags", Flags);
        field("SmallRewards", SmallRewards);
    }
};

struct PirateSettings
{
    PirateVisitSettings Visit;
    PirateRewards Rewards;
    int NumOfTries = 10;

    template<class Io> void Fields(Io& field)
    {
        field("Visit", Visit);
        field("Rewards", Rewards);
        field("NumOfTries", NumOfTries);
    }
};

// ---- What a game remembers ----

enum class ChallengeType
{
    GRIND,
    BET,
    FIGHT,
    CAPTAIN
};

struct CaptainPartData
{
    std::string previousStory;
    std::string currentStory = "captain_1_3";

    template<class Io> void Fields(Io& field)
    {
        field("previousStory", previousStory);
        field("currentStory", currentStory);
    }
};

struct GrindPartData
{
    int seed = 0, tier = 0, numberOfTries = 0;
    int position = -1; // of the page that is open, in the order of the tree; -1: none
    int templateIndex = 0;
    std::vector<int> visited; // 1 for each branch that was seen, in that order
    int retryCount = 0;       // since somebody last went there
    bool initiated = false;   // somebody has been there

    template<class Io> void Fields(Io& field)
    {
        field("seed", seed);
        field("tier", tier);
        field("numberOfTries", numberOfTries);
        field("position", position);
        field("template", templateIndex);
        field("visited", visited);
        field("retryCount", retryCount);
        field("initiated", initiated);
    }
};

struct FightPartData
{
    int tier = 0;
    bool pirateWin = false, petWin = false;
    std::string pirateId, petId;

    template<class Io> void Fields(Io& field)
    {
        field("tier", tier);
        field("pirateWin", pirateWin);
        field("petWin", petWin);
        field("pirateId", pirateId);
        field("petId", petId);
    }
};

struct BetPartData
{
    std::vector<std::string> templates; // of the contests, in their order
    std::string challenger;             // on whom the running bet is; empty between them
    int tier = 0;
    int count = 0; // bets won

    template<class Io> void Fields(Io& field)
    {
        field("templates", templates);
        field("challenger", challenger);
        field("tier", tier);
        field("count", count);
    }
};

struct PirateData
{
    double timestamp = 0;     // the _start that the present cycle was made for
    bool isCompleted = false; // everything was won, and nothing more happens in this visit
    bool isRewarded = false;  // … and they owe a flag for it
    bool seenIntro = false, seenOutro = false;
    int challengeIndex = 0;
    std::vector<ChallengeType> challenges; // in the order of this cycle
    CaptainPartData captain;
    GrindPartData grind;
    FightPartData fight;
    BetPartData bet;
    std::vector<int> flags; // how many of each there are
    double lastCompleted = -1;

    template<class Io> void Fields(Io& field)
    {
        field("timestamp", timestamp);
        field("isCompleted", isCompleted);
        field("isRewarded", isRewarded);
        field("seenIntro", seenIntro);
        field("seenOutro", seenOutro);
        field("challengeIndex", challengeIndex);
        field("challenges", challenges, 4);
        field("captain", captain);
        field("grind", grind);
        field("fight", fight);
        field("bet", bet);
        field("flags", flags);
        field("lastCompleted", lastCompleted);
    }
};

}
