#pragma once

#include "events/pirates/PirateChallenge.h"
#include "rules/pirates/GrindTree.h"

#include <memory>

namespace ThornwakeIsland
{

class ChoiceHandler;
class StoryWriter;

// A lucky dip: page behind page to look for coins. What was seen stays seen, and with enough coins
// the player has won. It writes its pages itself.
class GrindChallenge : public PirateChallenge
{
public:
    explicit GrindChallenge(PirateManager& manager);
    ~GrindChallenge() override;

    void TriggerStory(const People& people) override;
    void OnChoice(StoryChoice& choice) override; // of the ending
    void Destroy() override;
    void Continue() override;

private:
    GrindTree& Tree();
    void Open(const People& people, bool ignoreInterupt);
    void ShowPresent();
    void Show(GrindBranch& branch, const StoryElement& story);
    void AddBranches(GrindBranch& branch);
    void OnAnswer(StoryChoice& choice);
    void EndRun();
    void TellEnding();

    std::shared_ptr<StoryWriter> writer;
    std::unique_ptr<ChoiceHandler> handler;
    std::unique_ptr<GrindTree> tree; // of this visit
};

}
