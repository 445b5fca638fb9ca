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

// "<duration> of explore_beach: "
std::string Describe(pugi::xml_node node)
{
    std::string words = "<" + std::string(node.name()) + ">";
    for (; node; node = node.parent())
        if (std::string_view name = node.name(); IsObject(name) || name == "want" || name == "story" || name == "shopItem")
            if (node.attribute("id")) return words + " of " + node.attribute("id").value() + ": ";
    return words + ": ";
}

}

Content::Content(Document data, Document stories, Document map, Document camp, Findings& findings)
    : Data(std::move(data)), Stories(std::move(stories)), Map(std::move(map)), Camp(std::move(camp)), findings(findings)
{
    for (Document* document : {&Data, &Stories, &Map, &Camp}) try
        {
            document->Xml = Data::Factory::CreateXmlDocument(document->Text);
        }
        catch (const Data::XmlError& error)
        {
            findings.Error(PlaceIn(document->File, error.Line), error.Reason);
        }
    Define(Data.Xml);
    Define(Stories.Xml);
}

void Content::Define(const pugi::xml_node& node)
{
    for (pugi::xml_node child : node.children())
    {
        std::string_view name = child.name();
        Table* table = IsObject(name)       ? &Objects
                       : name == "story"    ? &Tales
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
            if (!isNew && !id.empty()) Blame(child, "the id " + id + " stands in " + PlaceOf(known->second) + " already");
            return isNew;
        };
        std::string id = child.attribute("id").value();
        if (add(id) && (name == "person" || name == "mech")) add(id + "_rehab"); // where they heal
    }
}

std::string Content::PlaceOf(const pugi::xml_node& node) const
{
    const Document* document = &Data;
    for (const Document* d : {&Stories, &Map, &Camp})
        if (node.root() == d->Xml) document = d;
    auto end = document->Text.begin() + std::max<ptrdiff_t>(0, node.offset_debug());
    return PlaceIn(document->File, 1 + int(std::count(document->Text.begin(), end, '\n')));
}

void Content::Blame(const pugi::xml_node& node, const std::string& what) const
{
    findings.Error(PlaceOf(node), Describe(node) + what);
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
