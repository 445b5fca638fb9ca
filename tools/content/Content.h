#pragma once

#include "tools/content/TextTable.h"

#include <map>
#include <pugixml.hpp>
#include <set>

namespace ThornwakeIsland::Tools
{

// The content documents as people write them, and what they define, for those who check them.
class Content
{
public:
    struct Document
    {
        std::string File;
        std::string Text;
        pugi::xml_document Xml = {};
    };

    using Table = std::map<std::string, pugi::xml_node>; // what is defined, by id

    // Texts that are no XML are found wrong, and count as empty.
    Content(Document data, Document stories, Document map, Document camp, Findings& findings);

    // Says what is wrong with an element, by its file, line, name and the id of what it belongs to.
    void Blame(const pugi::xml_node& node, const std::string& what) const;

    bool HasErrors() const { return !findings.Errors.empty(); }

    Document Data, Stories, Map, Camp;
    Table Objects, Tales, Wants, ShopItems;

private:
    void Define(const pugi::xml_node& node);
    std::string PlaceOf(const pugi::xml_node& node) const;

    Findings& findings;
};

// All checks below. What is wrong goes to the findings of the content.
void CheckContent(const Content& content, const TextTable& english);

// Unknown elements and attributes, wrong values, and names of things that don't exist or not yet.
void CheckWords(const Content& content, const TextTable& english);

// What is well written and yet goes wrong in play.
void CheckObjects(const Content& content);
void CheckWants(const Content& content);
void CheckStories(const Content& content);
void CheckMap(const Content& content);

}
