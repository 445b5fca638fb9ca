#pragma once

#include "rules/pirates/PirateRecords.h"
#include "story/StoryManager.h"

namespace ThornwakeIsland
{

namespace Data
{
class Explore;
}

class PirateManager;
class StoryChoice;

// Something that the pirates play with the island. It tells a story whenever somebody has been to see them, and hears what players
// answer there. How it stands is kept in the manager's record.
class PirateChallenge : public Engine::Trackable
{
public:
    using People = StoryManager::People;

    virtual void TriggerStory(const People& people) = 0;
    virtual void OnChoice(StoryChoice&) {} // at their place, of any story
    virtual void Destroy() {}              // another visit comes: nothing of this one is told any more
    virtual void Continue() {}             // the game has been loaded in the middle of it

protected:
    PirateChallenge(PirateManager& manager, ChallengeType kind) : manager(manager), kind(kind) {}

    static Data::Explore* Place();
    PirateData& Data();
    void Report(bool isCompleted); // or only that something has happened

private:
    PirateManager& manager;
    const ChallengeType kind;
};

}
