#include "Measure.h"
#include "Played.h"

#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "engine/core/Stage.h"
#include "engine/draw/driver/Drawing.h"
#include "story/StoryManager.h"
#include "tutorial/TutorialHand.h"
#include "tutorial/TutorialView.h"

#include <stdexcept>

// What a newcomer's frames cost more than others.
namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

MEASURE(Tutorial)
{
    Stage stage;
    Drawing::Current().IsBlind = true;
    TutorialView::IsOffered = true;
    stage.SetUtc(*DateTime::Of(2026, 6, 1));
    Bench::BeginGame(stage);
    for (const Data::Story* story : Collection::GetStories()) // the hand waits until they are told
        StoryManager::RemoveStory(std::string(story->Id), story->Location);
    if (!stage.RunUntil([] { return TutorialView::instance->hand->Object->Scale().X >= 1; }, 5))
        throw std::logic_error("the hand isn't seen");

    auto second = [&] { stage.Run(1); };
    double led = Bench::Milliseconds(second) / 60;
    TutorialView::instance->EndTutorial();
    TutorialView::IsOffered = false;
    stage.Run(2);
    double alone = Bench::Milliseconds(second) / 60;
    Bench::AtMost("a frame with the tutorial's hand, more than without", led - alone, "ms", 0.01);
}

}
