#include "game/tools/StoryTester.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/input/TextField.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/work/Work.h"
#include "story/StoryManager.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Logic;

void StoryTester::OnClick()
{
    auto* place = Data::Collection::GetObject<Data::Location>(locationInputField->Content());
    PeopleView* stack = GameMember::Find<PeopleView>();
    if (!place || !stack || !stack->Total()) return;
    Data::Person* first = stack->Group().Get(0);
    if (const std::string& story = storyInputField->Content(); !story.empty())
        return void(StoryManager::CreateStory(story, place, {first}, 1));

    LocationExtension::Unlock(place);
    Work::Add(place, first);
    Work::SendAll();
    Work::Rush(place);
    for (Place view : {Place::PeopleView, Place::ExploreView}) GameMember::Redraw(view);
}

}
