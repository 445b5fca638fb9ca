#pragma once

#include <pugixml.hpp>
#include <string>
#include <vector>

namespace ThornwakeIsland::Tools
{

// Moves the numbers that balance the game between the data document and the rows of spreadsheets, a row an object.
class XMLRemaper
{
public:
    using Row = std::vector<std::string>; // the id comes first

    enum class Form
    {
        Text, // written in quotes
        Number,
        Duration // in seconds
    };
    struct Column
    {
        std::string Path; // from the object's element
        Form As = Form::Number;
    };
    struct Sheet
    {
        std::string Name;
        std::string Objects;
        std::vector<Column> Columns; // behind the id
    };
    static const std::vector<Sheet>& Sheets();

    // The rows of all objects of a sheet, in document order.
    static std::vector<Row> Extract(const Sheet& sheet, const pugi::xml_document& document);

    // Writes rows into the document. Objects without a row stay as they are, or go when only those with one shall stay.
    static void Assemble(const Sheet& sheet, pugi::xml_document& document, const std::vector<Row>& rows, bool onlyChanges = false);

    // Replaces the settings that the content brings along: name, "true" or "false", value.
    static void AssembleOverrides(pugi::xml_document& document, const std::vector<Row>& rows);

    // Brings the outermost sections of a document into the order that they have in another one; new ones come first.
    static void Sort(const pugi::xml_document& source, pugi::xml_document& target);

    // --- One cell. The setters answer whether the value is another one now; what isn't there is neither read nor written.

    static bool SetValue(const pugi::xpath_node& node, const std::string& value, bool absolute = false);
    static bool SetValueDuration(pugi::xml_node duration, const std::string& seconds);
    static std::string GetValueString(const pugi::xpath_node& node);
    static std::string GetValueNumber(const pugi::xpath_node& node);
    static std::string GetValueDuration(const pugi::xml_node& duration);
    static bool CheckForChange(const std::string& before, const std::string& now);
};

}
