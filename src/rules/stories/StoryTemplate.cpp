#include "rules/stories/StoryTemplate.h"

#include "content/language/Localization.h"
#include "content/reading/Factory.h"
#include "content/reading/Numbers.h"
#include "content/reading/TakeUntil.h"
#include "content/reading/Xml.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"

#include <algorithm>

namespace ThornwakeIsland::StoryTemplate
{

// All text inside an element. Marks such as <b> vanish there.
static std::string InnerText(const pugi::xml_node& element)
{
    std::string text = element.value();
    for (const pugi::xml_node& child : element.children()) text += InnerText(child);
    return text;
}

// One line of a text. Whoever counts on comes back to the first.
static std::string_view LineOf(std::string_view text, int number)
{
    for (number %= 1 + int(std::ranges::count(text, '\n')); number > 0; --number) Data::TakeUntil(text, '\n');
    return Data::TakeUntil(text, '\n');
}

std::string TextOf(const pugi::xml_node& element)
{
    std::string text;
    pugi::xml_attribute line = element.attribute("line");
    for (std::string_view ids = element.attribute("i18n").value(); !ids.empty();)
    {
        int id = Data::Numbers::ReadInt(Data::TakeUntil(ids, ' ')).value_or(0);
        if (id <= 0) continue;
        if (!text.empty()) text += ' ';
        text += line ? LineOf(Localization::Get(id), line.as_int()) : Localization::Get(id);
    }
    return text.empty() ? InnerText(element) : text;
}

pugi::xml_document Read(std::string_view id)
{
    const Data::Recipe* recipe = Data::Collection::GetRecipe(id);
    return recipe ? Data::Factory::CreateXmlDocument(recipe->Content.View()) : pugi::xml_document();
}

void Fill(const pugi::xml_node& element, std::string_view name, std::string_view value)
{
    const std::string place = "{" + std::string(name) + "}";
    for (const pugi::xpath_node& found : element.select_nodes(".//description | .//title | .//subtitle"))
    {
        pugi::xml_node node = found.node();
        std::string text = TextOf(node);
        size_t at = text.find(place);
        if (at == text.npos) continue;
        for (; at != text.npos; at = text.find(place, at + value.size())) text.replace(at, place.size(), value);
        node.remove_attributes();
        node.remove_children();
        node.text() = text.c_str();
    }
}

Data::Story* Make(const pugi::xml_node& element, std::string_view id)
{
    auto* story = As<Data::Story>(Data::Factory::Create(element));
    if (story) story->Id = Text(id);
    return story;
}

}
