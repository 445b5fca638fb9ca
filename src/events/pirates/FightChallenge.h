#pragma once

#include "events/pirates/PirateChallenge.h"

namespace ThornwakeIsland
{

// First a pet wants to be beaten, then somebody of the crew.
class FightChallenge : public PirateChallenge
{
public:
    explicit FightChallenge(PirateManager& manager) : PirateChallenge(manager, ChallengeType::FIGHT) {}

    void TriggerStory(const People& people) override;
    void OnChoice(StoryChoice& choice) override;
    void Destroy() override;
};

}
