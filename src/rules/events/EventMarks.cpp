#include "rules/events/EventMarks.h"

#include "content/reading/Xml.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"

#include <pugixml.hpp>

namespace ThornwakeIsland::Logic::EventMarks
{

using Data::Collection;

static bool IsMarked(const Data::Recipe& recipe, std::string_view event)
{
    return Data::Factory::CreateXmlDocument(recipe.Content.View()).first_child().attribute("event").value() == event;
}

std::vector<Data::Want*> WantsOf(std::string_view event)
{
    std::vector<Data::Want*> wants;
    for (const auto& [key, want] : Collection::CookBook()->Wants)
        if (IsMarked(*want, event)) wants.push_back(want);
    return wants;
}

std::vector<std::string> StoriesOf(std::string_view event)
{
    std::vector<std::string> stories;
    for (const auto& [id, story] : Collection::CookBook()->Recipes)
        if (IsMarked(*story, event)) stories.push_back(id.Value());
    return stories;
}

}
