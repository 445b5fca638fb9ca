#pragma once

#include "events/pirates/PirateChallenge.h"

namespace ThornwakeIsland
{

// Captain Grimm has the last word of a visit, and the first of the next one. Each answer that ends one of her stories names the one
// that comes then.
class CaptainChallenge : public PirateChallenge
{
public:
    explicit CaptainChallenge(PirateManager& manager) : PirateChallenge(manager, ChallengeType::CAPTAIN) {}

    void TriggerStory(const People& people) override;
    void TriggerFailStory(); // the last visit ended before she was seen
    void OnChoice(StoryChoice& choice) override;
};

}
