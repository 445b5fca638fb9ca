#include "tools/content/Content.h"
#include "tools/content/Vocabulary.h"

#include "content/reading/EnumNames.h"
#include "rules/garden/GardenTypes.h"

#include <algorithm>
#include <limits>
#include <optional>
#include <set>

namespace ThornwakeIsland::Tools
{

using Gardens::Season;

namespace
{

// Numbers that are more than just numbers.
struct NumberType
{
    std::string_view Name;
    float Min, Max;
    const char* Otherwise;
};

constexpr float Any = std::numeric_limits<float>::max();
constexpr NumberType NumberTypes[] = {
    {"number", -Any, Any, ""},
    {"change", -Any, Any, ""},
    {"amount", 0, Any, "is less than nothing"},
    {"positive", std::numeric_limits<float>::min(), Any, "must be more than 0"},
    {"part", 0, 1, "is no part of a whole: 40 % are 0.4"},
    {"share", -1, 1, "is no part of a whole: 15 % less are -0.15"},
};

constexpr const char* Inside = "."; // the attribute that is written between the marks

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
            if (attribute.IsRequired && attribute.Name != Inside && !node.attribute(attribute.Name.c_str()))
                content.Blame(node, "the attribute " + attribute.Name + " is missing");
        const ElementRule::Attribute* inside = rule.FindAttribute(Inside);
        if (inside && inside->IsRequired)
            if (std::string wrong = WrongValue(node, node.text().get(), inside->Type); !wrong.empty())
                content.Blame(node, "\"" + std::string(node.text().get()) + "\" " + wrong);

        for (pugi::xml_node child : node.children())
        {
            const ElementRule::Child* known = rule.FindChild(child.name());
            if (known)
                Check(child, known->Kind);
            else if (child.type() == pugi::node_element)
                content.Blame(child, "unknown element in <" + std::string(node.name()) + ">");
            else if (!inside)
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
        for (pugi::xml_node pick : node.children())
        {
            std::string kind = KindOf(pick);
            auto suits = [&](const std::string& picks) { return IsOfKind(kind, picks); };
            if (!kind.empty() && !rule.Picks.empty() && std::ranges::none_of(rule.Picks, suits))
                content.Blame(pick, "picks a " + kind + ", which means nothing to <" + node.name() + ">");
        }
    }

    // What a selector picks. Empty when it names nothing.
    std::string KindOf(const pugi::xml_node& pick) const
    {
        std::string name = pick.name(), id = pick.attribute("id").value();
        if (name == "group") return "person";
        if (name != "one" && name != "not") return id;
        auto object = content.Objects.find(id);
        if (object == content.Objects.end()) return "";
        return object->second.attribute("id").value() == id ? object->second.name() : "rehab";
    }

    // What is wrong with a value of this type; empty when nothing is.
    std::string WrongValue(const pugi::xml_node& node, const std::string& value, const std::string& type)
    {
        if (type == "image" && std::string_view(node.attribute("type").value()) == "person") return WrongName(node, value, "person");
        if (type == "word" || type == "new" || type == "picture" || type == "image") return value.empty() ? "is empty" : "";
        if (type == "whole") return Data::Numbers::ReadInt(value).value_or(-1) >= 0 ? "" : "is no whole number from 0 on";
        if (type == "change" && (value == "percentMax" || value == "percentCurrent"))
            return node.attribute(value.c_str()) ? "" : "needs the attribute " + value;
        if (auto number = std::ranges::find(NumberTypes, type, &NumberType::Name); number != std::end(NumberTypes))
            return WrongNumber(value, *number);
        if (type == "count") return value == "infinite" ? "" : "is not possible: a want fires once, or is \"infinite\"";
        if (type == "text" || type == "plain text") return WrongText(value, type);
        if (type == "plant") return WrongPlant(value, node.root() == content.WinterNotes ? Season::Winter : Season::Summer);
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

    static std::string WrongNumber(const std::string& value, const NumberType& type)
    {
        std::optional<float> number = Data::Numbers::ReadFloat(value);
        if (!number) return "is no number";
        if (value.find(',') != value.npos) return "has a comma; decimals stand behind a point";
        return *number >= type.Min && *number <= type.Max ? "" : type.Otherwise;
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

    static std::string WrongPlant(const std::string& value, Season season)
    {
        return Gardens::ReadType<Gardens::GardenAdditionType>(season, value) ? "" : "grows in no garden of this season";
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
        if (type.ends_with("item") && !IsOfKind(object.name(), "item")) return "is no item";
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
    for (const pugi::xml_document* notes : {&content.Notes, &content.WinterNotes})
    {
        checker.Check(notes->first_child(), "notes");
        std::set<std::string> ids;
        for (pugi::xpath_node note : notes->select_nodes("garden/popups/popup"))
            if (!ids.insert(note.node().attribute("id").value()).second) content.Blame(note.node(), "there is another note of this name");
    }
}

}
