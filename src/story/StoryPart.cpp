#include "story/StoryPart.h"

#include "story/ChoiceHandler.h"
#include "story/StoryReader.h"
#include "story/StoryWriter.h"

namespace ThornwakeIsland::StoryPart
{

void Interpret(StoryReader& reader, StoryWriter& writer, ChoiceHandler& handler)
{
    Interpret(reader.telling, writer, handler, reader.story);
    writer.EndPage();
}

std::shared_ptr<StoryPage> Interpret(const StoryElement& target, StoryWriter& writer, ChoiceHandler& handler, Data::Base* owner)
{
    writer.StartPage(owner);
    for (const pugi::xml_node& child : target.Node.children())
    {
        std::string_view name = child.name();
        if (name == "textBlock") writer.AddBlock(StoryWriter::CreateBlock(child));
        if (name == "description") writer.AddBlock(StoryWriter::CreateDescription(child));
        if (name == "image") writer.AddBlock(StoryWriter::CreateImage(child));
        if (name == "animation") writer.AddBlock(StoryWriter::CreateAnimation(child));
        if (name == "choice") writer.AddChoice(handler.Create(target, child, owner));
        if (name == "addon") writer.CreateAddon(child);
    }
    return writer.page;
}

}
