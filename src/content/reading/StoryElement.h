#pragma once

#include <memory>
#include <pugixml.hpp>

namespace ThornwakeIsland
{

// An element of a story's text. It keeps the document that it stands in: choices, fights and gardens outlive the page, and
// sometimes the story, that they were read from.
struct StoryElement
{
    std::shared_ptr<pugi::xml_document> Document;
    pugi::xml_node Node;

    explicit operator bool() const { return bool(Node); }
    StoryElement At(pugi::xml_node node) const { return {Document, node}; } // another one of the same document
};

}
