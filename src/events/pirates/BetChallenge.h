#pragma once

#include "events/pirates/PirateChallenge.h"

namespace ThornwakeIsland
{

// Three contests, on which the player may bet. When all three are won, an ending is told.
class BetChallenge : public PirateChallenge
{
public:
    explicit BetChallenge(PirateManager& manager) : PirateChallenge(manager, ChallengeType::BET) {}

    void TriggerStory(const People& people) override;
    void OnChoice(StoryChoice& choice) override;
    void Destroy() override;

private:
    void TellStart(const People& people);
    void TellOutcome(const People& people);
    void TellEnding(const People& people);
    void OnResult(std::string_view result, const People& people);
};

}
