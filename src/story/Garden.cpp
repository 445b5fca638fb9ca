#include "story/Garden.h"

#include "content/reading/ElementReader.h"
#include "content/reading/Xml.h"
#include "story/StoryReader.h"

namespace ThornwakeIsland
{

Garden::Garden(const StoryElement& element) : telling(element.At(Data::Factory::FindElement(element.Node, "garden")))
{
    pugi::xml_node iconInfo = telling.Node.child("iconInfo"), levels = telling.Node.child("levels");
    if (!iconInfo) throw Data::ContentError("<garden> lacks an <iconInfo>");
    IconInfo = Data::Factory::CreateIconInfo(iconInfo);
    Type = Data::Factory::ReadEnum<GardenType>(levels, "type");
    GroupId = Data::Factory::ReadText(levels, "id");
    win = telling.At(telling.Node.child("win").child("story"));
    lose = telling.At(telling.Node.child("lose").child("story"));
    for (const pugi::xml_node& section : telling.Node.child("save").children()) // several when the end of one stands in the state
        if (section.type() == pugi::node_cdata) data = data.Or("") + section.value();
}

void Garden::Interpret(StoryReader& reader, StoryWriter&, ChoiceHandler&)
{
    auto garden = std::make_shared<Garden>(reader.telling);
    if (garden->Type != GardenType::Winter) throw Data::ContentError("no garden but the winter one can be played in a story");
    garden->storyReader = reader;
    onGardenStart.Raise(garden);
    if (garden.use_count() == 1) throw Data::ContentError("nobody has kept its garden, so nobody plays it");
}

void Garden::Save(std::string_view state)
{
    data = Text(state);
    pugi::xml_node save = telling.Node.child("save");
    if (!save) save = telling.Node.append_child("save");
    save.remove_children();
    save.append_child(pugi::node_cdata).set_value(data.CString());
    if (storyReader) storyReader->Save(telling);
}

bool Garden::LevelComplete(std::string_view state, bool lastLevel)
{
    Save(state);
    if (!lastLevel || !storyReader) return lastLevel;
    if (win) storyReader->Save(win); // a player who comes back later goes on there, and not with the last bed
    storyReader->Read(win);
    return true;
}

bool Garden::End(std::string_view state, bool skipRead)
{
    Save(state);
    if (!skipRead && storyReader) storyReader->Read(lose);
    return true;
}

}
