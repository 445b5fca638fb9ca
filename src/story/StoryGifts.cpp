#include "story/StoryGifts.h"

#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "story/StoryManager.h"

namespace ThornwakeIsland
{

using Data::Collection;
using Data::Json;

static GiftOutcome Story(const Json& parameters, const CatalogItem&)
{
    std::string id = parameters["storyId"].AsText(), place = parameters["locationId"].AsText();
    GiftCommand::Need(!parameters["storyId"].IsNone() && !parameters["locationId"].IsNone(), "storyId or locationId");
    if (id.empty() || place.empty()) return GiftOutcome::Given;
    StoryManager::People people;
    for (const Json& person : parameters["peopleIds"].Items())
        if (auto* known = Collection::GetObject<Data::Person>(person.AsText())) people.push_back(known);
    StoryManager::CreateStory(id, Collection::GetObject<Data::Location>(place), people, 1, true);
    return GiftOutcome::Given;
}

std::span<const GiftCommand> StoryGifts()
{
    static constexpr GiftCommand Commands[] = {{"story", &Story}};
    return Commands;
}

}
