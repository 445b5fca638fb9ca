#include "rules/stories/StoryTemplate.h"

#include "content/language/Localization.h"
#include "content/reading/ElementReader.h"
#include "content/reading/Factory.h"
#include "content/reading/Xml.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"

namespace ThornwakeIsland::StoryTemplate
{

// All text inside an element. Marks such as <b> vanish there.
static std::string InnerText(const pugi::xml_node& element)
{
    std::string text = element.value();
    for (const pugi::xml_node& child : element.children()) text += InnerText(child);
    return text;
}

std::string TextOf(const pugi::xml_node& element)
{
    int id = Data::Factory::ReadInt(element, "i18n");
    return id > 0 ? Localization::Get(id) : InnerText(element);
}

pugi::xml_document Read(std::string_view id)
{
    const Data::Recipe* recipe = Data::Collection::CookBook()->GetRecipe(id);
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
