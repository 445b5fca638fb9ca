/*
 * Creates story records from the cook book, enters them in the game and at their location, and
 * looks into their text for an enemy or a garden. The looking goes through Preview, which parses a
 * text once and keeps the result on the story for later questions.
 */
#include "rules/stories/Stories.h"

#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/LocationExtension.h"

#include <pugixml.hpp>

namespace ThornwakeIsland
{

// Read once from each text. What it makes of the castaways is worked out each time.
struct StoryPreview
{
    // The number of the text that was parsed; a different number makes Preview parse again.
    uint64_t Text;
    std::optional<Enemy> Opponent;
    bool HasGarden = false;
};

}

namespace ThornwakeIsland::Logic
{

using Data::Collection;

Data::Story* Stories::CreateStory(std::string_view storyId, Data::Location* location, const People& people, float progress,
                                  bool ignoreInterupt, std::string_view context)
{
    Data::Recipe* recipe = Collection::CookBook()->GetRecipe(storyId);
    auto* story = recipe ? As<Data::Story>(Data::Factory::Create(recipe)) : nullptr;
    return story && CreateStory(story, location, people, progress, ignoreInterupt, context) ? story : nullptr;
}

bool Stories::CreateStory(Data::Story* story, Data::Location* location, const People& people, float progress, bool ignoreInterupt,
                          std::string_view context)
{
    // The fields are set before AddStory, so the record is complete when others can find it. They
    // stay changed even when false is returned.
    story->Progress = progress;
    story->Location = location;
    story->People = List(people);
    story->Generated = context.empty() ? Text() : Text(context);
    story->IgnoreInterupt = ignoreInterupt;
    // The location gets the story only after the collection has accepted its id, so a refused one
    // isn't entered there.
    if (story->Id.IsEmpty() || !Collection::AddStory(story->Id, story)) return false;
    LocationExtension::AddStory(location, story);
    return true;
}

static const StoryPreview& Preview(const Data::Story* story)
{
    const Text& text = story->Telling.IsAbsent() ? story->Content : story->Telling;
    if (story->Preview && story->Preview->Text == text.Number()) return *story->Preview;

    auto preview = std::make_shared<StoryPreview>(text.Number());
    try
    {
        pugi::xml_document document = Data::Factory::CreateXmlDocument(text.View());
        auto isEnemy = [](const pugi::xml_node& node)
        { return std::string_view(node.name()) == "enemy" && std::string_view(node.parent().name()) == "fight"; };
        if (pugi::xml_node enemy = document.find_node(isEnemy)) preview->Opponent.emplace(enemy);
        preview->HasGarden = bool(Data::Factory::FindElement(document, "garden"));
    }
    catch (const Data::XmlError&)
    {
        // there is nothing to be seen; it is named when it is to be told
    }
    // Kept also when parsing failed, so a broken text isn't parsed again at each question.
    story->Preview = preview;
    return *story->Preview;
}

std::optional<Enemy> Stories::GetEnemy(const Data::Story* story)
{
    if (!story) return std::nullopt;
    std::optional<Enemy> enemy = Preview(story).Opponent;
    // Works on a copy: the kept enemy stays as it was read, and the measuring is done afresh each
    // time.
    if (enemy) enemy->Measure();
    return enemy;
}

bool Stories::GetGarden(const Data::Story* story)
{
    return story && Preview(story).HasGarden;
}

}
