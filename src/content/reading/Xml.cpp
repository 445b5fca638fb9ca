/*
 * Parses text with pugixml and then applies stricter rules of its own, and turns nodes back into
 * text. Reading goes through three gates in order: the parser, a scan of the raw text for stray
 * "&", and a walk over the finished tree. Each gate reports through the same function, which works
 * out the line from an offset and throws. The offsets fit because parser, scan and walk all work
 * on the same text, without its byte order mark.
 */
#include "content/reading/Xml.h"

#include <algorithm>
#include <pugixml.hpp>
#include <utility>

namespace ThornwakeIsland::Data::Factory
{

namespace
{

[[noreturn]] void Refuse(std::string_view text, ptrdiff_t offset, const std::string& what)
{
    offset = std::clamp<ptrdiff_t>(offset, 0, ptrdiff_t(text.size()));
    throw XmlError(1 + int(std::count(text.begin(), text.begin() + offset, '\n')), offset, what);
}

// The name comes without "&" and ";". For "&#65;" it is "#65". A number needs at least one digit,
// so "#" and "#x" alone are refused.
bool IsEntity(std::string_view name)
{
    if (name.starts_with("#x")) return name.size() > 2 && name.find_first_not_of("0123456789abcdefABCDEF", 2) == name.npos;
    if (name.starts_with("#")) return name.size() > 1 && name.find_first_not_of("0123456789", 1) == name.npos;
    return name == "amp" || name == "lt" || name == "gt" || name == "quot" || name == "apos";
}

// The parser leaves an unknown entity and a bare "&" as they are.
void CheckEntities(std::string_view text)
{
    struct Plain
    {
        std::string_view Start, End;
    };
    constexpr Plain PlainParts[] = {{"<!--", "-->"}, {"<![CDATA[", "]]>"}, {"<?", "?>"}};
    for (size_t at = text.find_first_of("&<"); at != text.npos; at = text.find_first_of("&<", at + 1))
    {
        std::string_view rest = text.substr(at);
        if (rest[0] == '<')
        {
            // Inside of comments, CDATA and processing instructions "&" is an ordinary character,
            // so the scan jumps to their end mark. "rest" was cut before the jump and still gives
            // the place of the "<" for the message.
            for (const Plain& part : PlainParts)
                if (rest.starts_with(part.Start) && (at = text.find(part.End, at)) == text.npos)
                    Refuse(text, rest.data() - text.data(), "\"<\" must be written \"&lt;\"");
            continue;
        }
        if (!IsEntity(rest.substr(1, rest.find(';') - 1))) Refuse(text, ptrdiff_t(at), "\"&\" must be written \"&amp;\"");
    }
}

// Refuses documents that the parser lets pass, but the game doesn't take.
class Checker : public pugi::xml_tree_walker
{
public:
    explicit Checker(std::string_view text) : text(text) {}

    // Runs for each node below the document, parents before children, with depth 0 for the
    // outermost ones.
    bool for_each(pugi::xml_node& node) override
    {
        if (node.type() == pugi::node_doctype) Refuse(text, node.offset_debug(), "a document type is not accepted");
        // The exchange remembers the first element and answers whether there was one before. It
        // comes last in the condition, so only outermost elements set the flag.
        if (depth() == 0 && node.type() == pugi::node_element && std::exchange(hasRoot, true))
            Refuse(text, node.offset_debug(), "a second outermost element, <" + std::string(node.name()) + ">");
        if (depth() == 0 && node.type() != pugi::node_element) Refuse(text, node.offset_debug(), "text outside of the outermost element");
        // Depths 0 to 199 pass. Words count as a level too, one below their element.
        if (depth() >= MaxDepth) Refuse(text, node.offset_debug(), "elements nest too deep");
        // Looking up a name gives the first attribute that has it, so a later one of the same name
        // differs from what is found.
        for (pugi::xml_attribute a : node.attributes())
            if (node.attribute(a.name()) != a)
                Refuse(text, node.offset_debug(), "<" + std::string(node.name()) + "> has the attribute " + a.name() + " twice");
        return true;
    }

    bool hasRoot = false;

private:
    std::string_view text;
};

struct Writer : pugi::xml_writer
{
    void write(const void* data, size_t size) override { Text.append(static_cast<const char*>(data), size); }
    std::string Text;
};

}

pugi::xml_document CreateXmlDocument(std::string_view text)
{
    pugi::xml_document document;
    ReadXml(text, document);
    return document;
}

void ReadXml(std::string_view text, pugi::xml_document& document)
{
    if (text.starts_with("\xEF\xBB\xBF")) text.remove_prefix(3); // some editors mark UTF-8 so
    // As a fragment, text without an outermost element or with words beside it gets past the
    // parser, and document types become nodes. The checker needs to see these to refuse them with
    // its own messages.
    constexpr unsigned Options = pugi::parse_default | pugi::parse_fragment | pugi::parse_doctype;
    pugi::xml_parse_result result = document.load_buffer(text.data(), text.size(), Options, pugi::encoding_utf8);
    if (!result) Refuse(text, result.offset, result.description());
    CheckEntities(text);
    Checker checker(text);
    document.traverse(checker);
    if (!checker.hasRoot) Refuse(text, 0, "there is no element");
}

// The search looks only below the node, so the node itself is compared first.
pugi::xml_node FindElement(const pugi::xml_node& node, const char* name)
{
    auto isIt = [&](const pugi::xml_node& n) { return std::string_view(n.name()) == name; };
    return isIt(node) ? node : node.find_node(isIt);
}

std::string OuterXml(const pugi::xml_node& node)
{
    Writer writer;
    node.print(writer, "", pugi::format_raw);
    // A member is not moved by a plain return; without the move the text would be copied.
    return std::move(writer.Text);
}

std::string CreateXmlString(const pugi::xml_node& node)
{
    Writer writer;
    node.print(writer, "", pugi::format_indent);
    if (writer.Text.ends_with('\n')) writer.Text.pop_back();
    return std::move(writer.Text);
}

// Goes over the words once, so the "&" of a new "&lt;" is not escaped again: "a<b" becomes
// "a&lt;b". Quotes stay as they are, so the result doesn't suit attribute values.
std::string Escape(std::string_view words)
{
    std::string escaped;
    for (char c : words)
        if (c == '&')
            escaped += "&amp;";
        else if (c == '<')
            escaped += "&lt;";
        else
            escaped += c;
    return escaped;
}

}
