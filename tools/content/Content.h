#pragma once

#include "tools/content/Subjects.h"
#include "tools/content/TextTable.h"

#include <map>
#include <pugixml.hpp>
#include <unordered_map>

namespace ThornwakeIsland::Tools
{

// The content documents of all subjects joined into one of each kind, and what they define, for those who check and compile
// them. What belongs together stands together: first all things, then all people, places, wants and the shop.
class Content
{
public:
    using Table = std::map<std::string, pugi::xml_node>; // what is defined, by id

    // Texts that are no XML, or begin with another element than files of their name do, are found wrong and left out.
    Content(std::vector<Document> documents, Findings& findings);

    // Says what is wrong with an element, by its file, line, name and the id of what it belongs to.
    void Blame(const pugi::xml_node& node, const std::string& what) const;

    bool HasErrors() const { return !findings.Errors.empty(); }

    // Whether an element stands further up in the joined document.
    bool IsAbove(const pugi::xml_node& node, const pugi::xml_node& other) const;

    pugi::xml_document Data, Stories, Map, Camp, Notes, WinterNotes; // notes of the gardens
    Table Objects, Tales, Wants, ShopItems;

private:
    struct Place // of an element, as it was written
    {
        const Document* File = nullptr;
        ptrdiff_t At = 0;
        int Order = 0; // in the joined document
    };

    void Join(const Document& document);
    void Merge(pugi::xml_node into, const pugi::xml_node& from, const Document& document);
    void Note(const pugi::xml_node& joined, const pugi::xml_node& written, const Document& document);
    void Number(const pugi::xml_node& node, int& order);
    void Define(const pugi::xml_node& node);
    const Place& PlaceOf(const pugi::xml_node& node) const;
    std::string WhereIs(const pugi::xml_node& node) const;

    std::vector<Document> documents;
    std::unordered_map<size_t, Place> places;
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
