#include "story/StoryReader.h"

#include "content/reading/Xml.h"
#include "rules/helpers/LocationExtension.h"

namespace ThornwakeIsland
{

static StoryElement Parse(const Text& text)
{
    if (text.IsEmpty()) return {};
    auto document = std::make_shared<pugi::xml_document>(Data::Factory::CreateXmlDocument(text.View()));
    return {document, document->document_element()};
}

// The first element of an id is the one that shortcuts lead to.
static void FindShortcuts(const StoryElement& element, auto& shortcuts)
{
    std::string_view name = element.Node.name();
    pugi::xml_attribute id = element.Node.attribute("id");
    if (id && (name == "story" || name == "fight" || name == "garden")) shortcuts.try_emplace(id.value(), element);
    for (const pugi::xml_node& child : element.Node.children()) FindShortcuts(element.At(child), shortcuts);
}

void StoryReader::Open(Data::Story* value)
{
    story = value;
    StoryElement content = Parse(story->Content), current = Parse(story->Telling);
    if (!content && story->Generated.IsEmpty())
    {
        End();
        Logic::LocationExtension::RemoveStory(story->Location, story);
        return;
    }
    if (!content) content = Parse(story->Telling);
    shortcuts.clear();
    FindShortcuts(content, shortcuts);
    if (!current) return End();
    telling = current;
    onOpen.Raise(*this);
}

void StoryReader::Start()
{
    onStart.Raise(*this);
    Read(telling);
}

void StoryReader::Read(StoryElement element)
{
    telling = std::move(element);
    onRead.Raise(*this);
}

void StoryReader::End()
{
    telling = {};
    onEnd.Raise(*this);
}

void StoryReader::Close()
{
    if (!story) return;
    story = nullptr;
    telling = {};
    shortcuts.clear();
    onClose.Raise(*this);
}

void StoryReader::Save(const StoryElement& element)
{
    story->Telling = element ? Text(Data::Factory::CreateXmlString(element.Node)) : Text();
}

}
