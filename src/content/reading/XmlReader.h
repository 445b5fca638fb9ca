#pragma once

#include "content/reading/Xml.h"

#include <optional>
#include <pugixml.hpp>

namespace ThornwakeIsland::Data
{

// Goes through a text once, forwards: to each element and to the words in it, without comments and blank text. What stands
// before a mistake can be read; a document would refuse all of it.
class XmlReader
{
public:
    explicit XmlReader(std::string_view text);

    // Goes on to the next node; false behind the last one. Throws XmlError when it comes to a mistake. Whoever has read a node whole
    // doesn't enter it.
    bool Read(bool isEntering = true);

    const pugi::xml_node& Node() const { return node; } // where it stands

private:
    pugi::xml_document document;
    pugi::xml_node node;
    std::optional<XmlError> mistake;
};

}
