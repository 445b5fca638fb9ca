/*
 * Parses the whole text at once but holds a mistake back, until reading reaches a node at or
 * behind its offset, or runs out of nodes.
 */
#include "content/reading/XmlReader.h"

namespace ThornwakeIsland::Data
{

XmlReader::XmlReader(std::string_view text) : node(document)
{
    try
    {
        Factory::ReadXml(text, document);
    }
    catch (const XmlError& error)
    {
        mistake = error;
    }
}

bool XmlReader::Read(bool isEntering)
{
    pugi::xml_node next = isEntering ? node.first_child() : pugi::xml_node();
    // Without a child, climbs until something has a next sibling.
    for (pugi::xml_node above = node; above && !next; above = above.parent()) next = above.next_sibling();
    if (mistake && (!next || next.offset_debug() >= mistake->Offset)) throw *mistake;
    node = next;
    return !node.empty();
}

}
