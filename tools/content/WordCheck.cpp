#include "tools/content/Content.h"
#include "tools/content/Vocabulary.h"

#include "content/reading/EnumNames.h"

#include <algorithm>
#include <optional>

namespace ThornwakeIsland::Tools
{

namespace
{

bool IsItem(const pugi::xml_node& node)
{
    constexpr std::string_view Items[] = {"resource", "part", "key", "tool", "hat", "buff"};
    return std::ranges::find(Items, node.name()) != std::end(Items);
}

class WordChecker
{
public:
    WordChecker(const Content& content, const TextTable& english) : content(content), english(english) {}

    void Check(const pugi::xml_node& node, const std::string& kind)
    {
        const ElementRule& rule = RuleOf(kind);
        for (pugi::xml_attribute attribute : node.attributes())
        {
            const ElementRule::Attribute* known = rule.FindAttribute(attribute.name());
            bool isWeight = std::string_view(attribute.name()) == "selectChance" && std::string_view(node.parent().name()) == "select";
            if (!known && !isWeight)
                content.Blame(node, "unknown attribute " + std::string(attribute.name()));
            else if (std::string wrong = WrongValue(node, attribute.value(), isWeight ? "whole" : known->Type); !wrong.empty())
                content.Blame(node, std::string(attribute.name()) + "=\"" + attribute.value() + "\" " + wrong);
        }
        for (const ElementRule::Attribute& attribute : rule.Attributes)
            if (attribute.IsRequired && !node.attribute(attribute.Name.c_str()))
                content.Blame(node, "the attribute " + attribute.Name + " is missing");

        for (pugi::xml_node child : node.children())
        {
            const ElementRule::Child* known = rule.FindChild(child.name());
            if (known)
                Check(child, known->Kind);
            else if (child.type() == pugi::node_element)
                content.Blame(child, "unknown element in <" + std::string(node.name()) + ">");
            else if (kind != "text" && kind != "answer" && kind != "line")
                content.Blame(node, "text between the elements");
        }
        if (rule.FindChild("one")) CheckPicks(node, rule);
        for (const ElementRule::Child& child : rule.Children)
            if (child.IsRequired && !node.child(child.Name.c_str())) content.Blame(node, "the element <" + child.Name + "> is missing");
    }

private:
    // Elements that act on what is picked inside them. An item may be named by an id instead.
    void CheckPicks(const pugi::xml_node& node, const ElementRule& rule)
    {
        const ElementRule::Attribute* id = rule.FindAttribute("id");
        bool namesItem = id && id->Type == "item" && node.attribute("id");
        if (!namesItem && !node.first_child()) content.Blame(node, "picks nothing: put <one id=\"…\"/> inside");
        if (namesItem && node.first_child()) content.Blame(node, "has an id, so what is picked inside is ignored");
    }

    // What is wrong with a value of this type; empty when nothing is.
    std::string WrongValue(const pugi::xml_node& node, const std::string& value, const std::string& type)
    {
        if (type == "image" && std::string_view(node.attribute("type").value()) == "person") return WrongName(node, value, "person");
        if (type == "word" || type == "new" || type == "picture" || type == "image") return value.empty() ? "is empty" : "";
        if (type == "whole") return Data::Numbers::ReadInt(value) ? "" : "is no whole number";
        if (type == "number") return WrongNumber(value);
        if (type == "change") return value == "percentMax" || value == "percentCurrent" ? "" : WrongNumber(value);
        if (type == "count") return value == "infinite" ? "" : "is not possible: a want fires once, or is \"infinite\"";
        if (type == "text" || type == "plain text") return WrongText(value, type);
        if (const ValueNames* names = NamesOf(type))
        {
            std::string all;
            for (const std::string& name : names->All)
            {
                if (name == value || (names->IgnoresCapitals && Data::IsSameName(name, value))) return "";
                all += (all.empty() ? "" : ", ") + name;
            }
            return "is none of " + all;
        }
        return WrongName(node, value, type);
    }

    static std::string WrongNumber(const std::string& value)
    {
        if (!Data::Numbers::ReadFloat(value)) return "is no number";
        return value.find(',') == value.npos ? "" : "has a comma; decimals stand behind a point";
    }

    std::string WrongText(const std::string& value, const std::string& type)
    {
        std::optional<int> id = Data::Numbers::ReadInt(value);
        auto text = id ? english.Texts.find(*id) : english.Texts.end();
        if (text == english.Texts.end()) return "is no text of the English table";
        size_t code = text->second.Text.find('{');
        bool hasIcon = code != std::string::npos && std::isalpha(text->second.Text[code + 1]);
        return type == "plain text" && hasIcon ? "has an {icon}, which a button shows as it is written" : "";
    }

    std::string WrongName(const pugi::xml_node& node, const std::string& id, const std::string& type)
    {
        if (type == "priced item" && id == "resource_random") return "";
        if (type == "story") return content.Tales.contains(id) ? "" : "is no story";
        if (type == "shop item") return content.ShopItems.contains(id) ? "" : "is no shop item";

        auto found = content.Objects.find(id);
        if (found == content.Objects.end()) return "names nothing";
        const pugi::xml_node& object = found->second;
        if (type == "person") return std::string_view(object.name()) == "person" ? "" : "is no person";
        if (type.ends_with("item") && !IsItem(object)) return "is no item";
        if (type.starts_with("earlier") && content.IsAbove(node, object)) return "stands further down; it must be above";
        return "";
    }

    const Content& content;
    const TextTable& english;
};

}

void CheckWords(const Content& content, const TextTable& english)
{
    WordChecker checker(content, english);
    for (const pugi::xml_document* document : {&content.Data, &content.Stories, &content.Map, &content.Camp})
        checker.Check(document->first_child(), document->first_child().name());
}

}
