/*
 * Reads, fills and translates the texts of story pages. Fill puts a value into places such as
 * {name}; where a text has an i18n number it only adds a value element, and TextOf looks up the
 * translation and inserts the values when the text is read. Values may hold marks from Quote,
 * which are resolved at that moment too. Read supplies the document of a recipe, and Make turns an
 * element into a story.
 */
#include "rules/stories/StoryTemplate.h"

#include "content/language/Localization.h"
#include "content/reading/ElementReader.h"
#include "content/reading/Factory.h"
#include "content/reading/Numbers.h"
#include "content/reading/Xml.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/recipes/Story.h"
#include "content/store/Collection.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::StoryTemplate
{

// All text inside an element. Marks such as <b> vanish there.
static std::string InnerText(const pugi::xml_node& element)
{
    // In pugixml value() is empty for an element and holds the characters for a text node, so the
    // text comes from the leaves, in order.
    std::string text = element.value();
    for (const pugi::xml_node& child : element.children()) text += InnerText(child);
    return text;
}

static void Replace(std::string& text, const std::string& place, std::string_view value)
{
    // Goes on behind the inserted value, so a value that contains the place itself can't loop
    // forever.
    for (size_t at = text.find(place); at != text.npos; at = text.find(place, at + value.size())) text.replace(at, place.size(), value);
}

static std::string PlaceOf(std::string_view name)
{
    return "{" + std::string(name) + "}";
}

// ---- Texts that are quoted ----

static constexpr std::string_view Quotation = "{i18n:"; // the number and "}" follow

std::string Quote(int id)
{
    return fmt::format("{}{}}}", Quotation, id);
}

std::string QuoteTitle(const Data::DescriptionInfo* info)
{
    if (!info) return "";
    return info->TitleId > 0 ? Quote(info->TitleId) : info->Title.Or("");
}

std::string QuoteText(const pugi::xml_node& element)
{
    int id = Data::Factory::ReadInt(element, "i18n");
    return id > 0 ? Quote(id) : InnerText(element);
}

static std::string Unquote(std::string value)
{
    // Starts from the front each time, so marks inside a translation are resolved as well. With
    // {i18n:154} at 0, end is 9 and the three characters from 6 on are read as 154.
    for (size_t at; (at = value.find(Quotation)) != value.npos;)
    {
        size_t end = std::min(value.find('}', at), value.size() - 1);
        int id = Data::Numbers::ReadInt(value.substr(at + Quotation.size(), end - at - Quotation.size())).value_or(0);
        value.replace(at, end + 1 - at, Localization::Get(id));
    }
    return value;
}

// ---- Texts with values ----

static constexpr const char* Value = "value"; // what a page has in one of its places

std::string TextOf(const pugi::xml_node& element)
{
    int id = Data::Factory::ReadInt(element, "i18n");
    if (id <= 0) return InnerText(element);
    std::string text = Localization::Get(id);
    for (const pugi::xml_node& value : element.children(Value))
        Replace(text, PlaceOf(value.attribute("name").value()), Unquote(value.text().get()));
    return text;
}

pugi::xml_document Read(std::string_view id)
{
    const Data::Recipe* recipe = Data::Collection::CookBook()->GetRecipe(id);
    return recipe ? Data::Factory::CreateXmlDocument(recipe->Content.View()) : pugi::xml_document();
}

void Fill(const pugi::xml_node& element, std::string_view name, std::string_view value)
{
    const std::string place = PlaceOf(name);
    for (const pugi::xpath_node& found : element.select_nodes(".//description | .//title | .//subtitle"))
    {
        pugi::xml_node node = found.node();
        std::string text = TextOf(node);
        // TextOf already applies earlier values, so a place that was filled before isn't found and
        // its first value stays.
        if (text.find(place) == text.npos) continue;
        if (Data::Factory::ReadInt(node, "i18n") > 0)
        {
            pugi::xml_node child = node.append_child(Value);
            child.append_attribute("name") = std::string(name).c_str();
            child.text() = std::string(value).c_str();
            continue;
        }
        Replace(text, place, Unquote(std::string(value)));
        node.remove_attributes();
        // The new text already holds the children's words; left in place, they would appear twice.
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
