#include "events/pirates/CaptainChallenge.h"

#include "content/records/places/Explore.h"
#include "story/StoryChoice.h"

namespace ThornwakeIsland
{

static constexpr const char* Context = "Pirate Captain";

void CaptainChallenge::TriggerStory(const People&)
{
    StoryManager::CreateStory("story_pirate_" + Data().captain.currentStory, Place(), {}, 0, true, Context);
}

void CaptainChallenge::TriggerFailStory()
{
    StoryManager::CreateStory("story_pirate_captain_failed_return", Place(), {}, 0, true, Context);
    Data().captain.previousStory.clear();
}

void CaptainChallenge::OnChoice(StoryChoice& choice)
{
    const StoryChoice::Attributes* next = choice.HasFlag(ChoiceType::End) ? choice.FindMeta("pirates") : nullptr;
    if (!next || !next->contains("value")) return;
    CaptainPartData& captain = Data().captain;
    captain.previousStory = captain.currentStory;
    captain.currentStory = next->at("value");
    Report(true);
}

}
