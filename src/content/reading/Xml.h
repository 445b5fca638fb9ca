#pragma once

#include <cstddef>
#include <stdexcept>
#include <string>
#include <string_view>

namespace pugi
{
class xml_document;
class xml_node;
}

namespace ThornwakeIsland::Data
{

// A text that is no well-formed XML, or no XML that the game takes.
class XmlError : public std::runtime_error
{
public:
    XmlError(int line, ptrdiff_t offset, const std::string& reason)
        : std::runtime_error("line " + std::to_string(line) + ": " + reason), Line(line), Offset(offset), Reason(reason)
    {
    }

    int Line; // of the text, from 1
    ptrdiff_t Offset;
    std::string Reason;
};

// Documents, wants, stories and rule fragments are all read through these. Include <pugixml.hpp> to walk the result.
namespace Factory
{

// The parsed text, without comments and blank text. Throws XmlError unless it is one whole, well-formed element: an
// empty text is an error too. Nothing outside the text is ever read, and elements nest at most MaxDepth deep.
pugi::xml_document CreateXmlDocument(std::string_view text);
inline constexpr int MaxDepth = 200;

// The same into a document that is there already. It keeps what the parser took before a mistake.
void ReadXml(std::string_view text, pugi::xml_document& document);

// The first element of that name, in the order of the text: the node itself or anything below it. Null when there is none.
pugi::xml_node FindElement(const pugi::xml_node& node, const char* name);

// A node back as text: in one line, as rules are kept, or for people, each element on a line of its own.
std::string OuterXml(const pugi::xml_node& node);
std::string CreateXmlString(const pugi::xml_node& node);

// Plain words, as they are written inside of an element.
std::string Escape(std::string_view words);

}

}
