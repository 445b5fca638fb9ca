#include "tools/content/Content.h"

#include "content/reading/Xml.h"

#include <algorithm>

namespace ThornwakeIsland::Tools
{

namespace
{

bool IsObject(std::string_view element)
{
    constexpr std::string_view Elements[] = {"explore",  "forage", "build", "labor", "person", "mech",
                                             "resource", "part",   "key",   "tool",  "hat",    "buff"};
    return std::ranges::find(Elements, element) != std::end(Elements);
}

// "<duration> of explore_beach: ". Rules name stories, too, and don't belong to them.
std::string Describe(pugi::xml_node node)
{
    std::string words = "<" + std::string(node.name()) + ">";
    for (; node; node = node.parent())
    {
        std::string_view name = node.name(), parent = node.parent().name();
        if (node.attribute("id") && (IsObject(name) || name == "want" || name == "shopItem" || parent == "stories" || parent == "popups"))
            return words + " of " + node.attribute("id").value() + ": ";
    }
    return words + ": ";
}

}

// Elements that hold what several documents have to say of one kind.
static bool IsSection(const pugi::xml_node& node)
{
    constexpr std::string_view Sections[] = {"content",
                                             "stories",
                                             "map",
                                             "camp",
                                             "init",
                                             "items",
                                             "resources",
                                             "parts",
                                             "keys",
                                             "tools",
                                             "hats",
                                             "buffs",
                                             "people",
                                             "locations",
                                             "exploreLocations",
                                             "forageLocations",
                                             "buildLocations",
                                             "laborLocations",
                                             "wants",
                                             "shop",
                                             "overrides",
                                             "objectgroup",
                                             "popups"};
    return std::ranges::find(Sections, node.name()) != std::end(Sections);
}

Content::Content(std::vector<Document> written, Findings& findings) : documents(std::move(written)), findings(findings)
{
    pugi::xml_node data = Data.append_child("content");
    for (const char* section : {"init", "items", "people", "locations", "wants", "shop"}) data.append_child(section);
    Stories.append_child("stories");
    Map.append_child("map");
    Camp.append_child("camp");
    for (pugi::xml_document* notes : {&Notes, &WinterNotes}) notes->append_child("garden");
    for (const Document& document : documents) Join(document);

    int order = 0;
    for (const pugi::xml_document* document : {&Data, &Stories, &Map, &Camp}) Number(*document, order);
    Define(Data);
    Define(Stories);
}

void Content::Join(const Document& document)
{
    std::string name = document.File.substr(document.File.rfind('/') + 1);
    pugi::xml_document& into = name.starts_with("map")             ? Map
                               : name.starts_with("camp")          ? Camp
                               : name.starts_with("data")          ? Data
                               : name.starts_with("popups")        ? Notes
                               : name.starts_with("winter_popups") ? WinterNotes
                                                                   : Stories;
    try
    {
        pugi::xml_document written = Data::Factory::CreateXmlDocument(document.Text);
        pugi::xml_node root = written.document_element(), joined = into.document_element();
        if (std::string_view(root.name()) != joined.name())
            findings.Error(PlaceIn(document.File, 1),
                           "the outermost element must be <" + std::string(joined.name()) + ">, not <" + root.name() + ">");
        else
            Merge(joined, root, document);
    }
    catch (const Data::XmlError& error)
    {
        findings.Error(PlaceIn(document.File, error.Line), error.Reason);
    }
}

// The newest subject says which version all of it has.
static void TakeAttributes(pugi::xml_node into, const pugi::xml_node& from)
{
    bool isNewer = from.attribute("version").as_int() > into.attribute("version").as_int();
    for (const pugi::xml_attribute& attribute : from.attributes())
        if (pugi::xml_attribute known = into.attribute(attribute.name()); !known)
            into.append_copy(attribute);
        else if (isNewer)
            known = attribute.value();
}

void Content::Merge(pugi::xml_node into, const pugi::xml_node& from, const Document& document)
{
    TakeAttributes(into, from);
    places.try_emplace(into.hash_value(), Place{&document, from.offset_debug()});
    for (const pugi::xml_node& child : from.children())
    {
        const char* group = child.attribute("name").value(); // there are two of objects on the map
        pugi::xml_node section = *group ? into.find_child_by_attribute(child.name(), "name", group) : into.child(child.name());
        if (IsSection(child))
            Merge(section ? section : into.append_child(child.name()), child, document);
        else
            Note(into.append_copy(child), child, document);
    }
}

void Content::Note(const pugi::xml_node& joined, const pugi::xml_node& written, const Document& document)
{
    places[joined.hash_value()] = {&document, written.offset_debug()};
    pugi::xml_node copy = joined.first_child();
    for (const pugi::xml_node& child : written.children())
    {
        Note(copy, child, document);
        copy = copy.next_sibling();
    }
}

void Content::Number(const pugi::xml_node& node, int& order)
{
    places[node.hash_value()].Order = ++order;
    for (const pugi::xml_node& child : node.children()) Number(child, order);
}

void Content::Define(const pugi::xml_node& node)
{
    for (pugi::xml_node child : node.children())
    {
        std::string_view name = child.name();
        Table* table = IsObject(name)       ? &Objects
                       : name == "story"    ? &Tales
                       : name == "template" ? &Tales
                       : name == "want"     ? &Wants
                       : name == "shopItem" ? &ShopItems
                                            : nullptr;
        if (!table)
        {
            if (name != "init") Define(child);
            continue;
        }
        auto add = [&](const std::string& id)
        {
            auto [known, isNew] = table->insert({id, child});
            if (!isNew && !id.empty()) Blame(child, "the id " + id + " stands in " + WhereIs(known->second) + " already");
            return isNew;
        };
        std::string id = child.attribute("id").value();
        if (add(id) && (name == "person" || name == "mech")) add(id + "_rehab"); // where they heal
    }
}

const Content::Place& Content::PlaceOf(const pugi::xml_node& node) const
{
    static const Place Nowhere;
    auto known = places.find(node.hash_value());
    return known == places.end() ? Nowhere : known->second;
}

bool Content::IsAbove(const pugi::xml_node& node, const pugi::xml_node& other) const
{
    return PlaceOf(node).Order < PlaceOf(other).Order;
}

std::string Content::WhereIs(const pugi::xml_node& node) const
{
    const Place& place = PlaceOf(node);
    if (!place.File) return "content";
    auto end = place.File->Text.begin() + std::max<ptrdiff_t>(0, place.At);
    return PlaceIn(place.File->File, 1 + int(std::count(place.File->Text.begin(), end, '\n')));
}

void Content::Blame(const pugi::xml_node& node, const std::string& what) const
{
    findings.Error(WhereIs(node), Describe(node) + what);
}

void CheckContent(const Content& content, const TextTable& english)
{
    CheckWords(content, english);
    if (content.HasErrors()) return; // the others rely on well-written documents
    CheckObjects(content);
    CheckWants(content);
    CheckStories(content);
    CheckMap(content);
}

}
