/*
 * Turns XML objects into spreadsheet rows and writes such rows back, driven by one table of XPath
 * expressions. Extract and Assemble walk a sheet's columns in the same order, so cell c + 1
 * belongs to column c both ways. The setters for single cells compare old and new through
 * CheckForChange, which decides whether a duration is rewritten and whether a shop item's second
 * price follows. Nothing is kept between calls but the table of sheets; the documents belong to
 * the caller.
 */
#include "tools/content/XMLRemaper.h"

#include "content/reading/Numbers.h"
#include "engine/core/Maths.h"

#include <algorithm>
#include <cmath>
#include <iostream>
#include <stdexcept>

namespace ThornwakeIsland::Tools
{

using Data::Numbers::ReadFloat;
using Data::Numbers::ReadInt;

namespace
{

using Column = XMLRemaper::Column;
using Form = XMLRemaper::Form;

// For each of several lines that look alike: {"skillModifier[1]/@type", Text}, {"skillModifier[1]/@current"}, …
std::vector<Column> Repeat(std::vector<Column> before, const std::string& element, int times, const std::vector<Column>& columns)
{
    // XPath counts from 1. The columns of one element stay together: "@id" and "@chance" three
    // times give [1]/@id, [1]/@chance, [2]/@id and so on, six columns.
    for (int i = 1; i <= times; ++i)
        for (const Column& column : columns) before.push_back({element + "[" + std::to_string(i) + "]/" + column.Path, column.As});
    return before;
}

// Picks a skill by its type and not by its position, so the order of the skill elements in a
// person doesn't matter. Gives 2 + 5 * 2 = 12 columns.
std::vector<Column> Skills()
{
    std::vector<Column> columns = {{"energy/@current"}, {"energy/@max"}};
    for (std::string type : {"explore", "forage", "build", "consume", "fight"})
        for (std::string value : {"current", "max"}) columns.push_back({"skills/skill[@type='" + type + "']/@" + value});
    return columns;
}

}

// The paths also serve as the headings of the exported files, so changing, adding or moving a
// column makes sheets exported earlier unfit for import.
const std::vector<XMLRemaper::Sheet>& XMLRemaper::Sheets()
{
    constexpr Form Text = Form::Text, Duration = Form::Duration;
    const std::vector<Column> price = {{"@id", Text}, {"@max"}}, bonus = {{"@type", Text}, {"@current"}};
    // Built at the first call and then shared. For Build, the inner Repeat adds 3 * 2 price
    // columns to the first four and the outer one 3 parts: 13 columns, thus rows of 14 cells.
    static const std::vector<Sheet> sheets = {
        {"Explore", "//exploreLocations/explore",
         Repeat({{"discover/amount/@max"},
                 {"discover/duration", Duration},
                 {"discover/cost/itemAmount[1]/@id", Text},
                 {"discover/cost/itemAmount[1]/@max"},
                 {"search/duration", Duration},
                 {"search/cost/itemAmount[1]/@id", Text},
                 {"search/cost/itemAmount[1]/@max"}},
                "search/parts/itemAmount", 3, {{"@id", Text}, {"@chance"}})},
        {"Forage",
         "//forageLocations/forage",
         {{"amount/@max"}, {"duration", Duration}, {"gain/itemAmount[1]/@id", Text}, {"gain/itemAmount[1]/@current"}}},
        {"Build", "//buildLocations/build",
         Repeat(Repeat({{"tier/@id", Text}, {"tier/@level"}, {"amount/@max"}, {"duration", Duration}}, "cost/itemAmount", 3, price),
                "parts/itemAmount", 3, {{"@id", Text}})},
        {"Labor",
         "//laborLocations/labor",
         {{"tier/@level"}, {"tier/@slots"}, {"tier/@limit", Text}, {"itemModifier/@id"}, {"factor/@base"}, {"factor/@skill"}}},
        {"Tools", "//items/tools/tool", Repeat({{"duration", Duration}}, "skillModifier", 4, bonus)},
        {"Hats", "//items/hats/hat", Repeat({{"duration", Duration}}, "skillModifier", 4, bonus)},
        {"Buffs", "//items/buffs/buff", Repeat({{"duration", Duration}, {"energyModifier[1]/@current"}}, "skillModifier", 4, bonus)},
        {"People", "//people/person", Skills()},
        {"Shop",
         "//shop/shopItem",
         {{"@type", Text},
          {"cost/itemModifier[1]/@id", Text},
          {"cost/itemModifier[1]/@current"},
          {"gain/itemModifier[1]/@id", Text},
          {"gain/itemModifier[1]/@current"}}},
    };
    return sheets;
}

std::vector<XMLRemaper::Row> XMLRemaper::Extract(const Sheet& sheet, const pugi::xml_document& document)
{
    std::vector<Row> rows;
    for (const pugi::xpath_node& object : document.select_nodes(sheet.Objects.c_str()))
    {
        Row& row = rows.emplace_back(Row{GetValueString(object.node().select_node("@id"))});
        for (const Column& column : sheet.Columns)
        {
            // A path that finds nothing gives an empty cell instead of none, so a row has one cell
            // more than the sheet has columns.
            pugi::xpath_node cell = object.node().select_node(column.Path.c_str());
            row.push_back(column.As == Form::Duration ? GetValueDuration(cell.node())
                          : column.As == Form::Text   ? GetValueString(cell)
                                                      : GetValueNumber(cell));
        }
    }
    return rows;
}

// Expects ids and texts without the quotes that Extract puts around them, as they are after
// reading the CSV. It changes the document object by object, so an exception can leave it half
// changed: don't save it then.
void XMLRemaper::Assemble(const Sheet& sheet, pugi::xml_document& document, const std::vector<Row>& rows, bool onlyChanges)
{
    pugi::xpath_node_set objects = document.select_nodes(sheet.Objects.c_str());
    for (size_t i = objects.size(); i-- > 0;)
    {
        pugi::xml_node object = objects[i].node();
        std::string id = object.attribute("id").value();
        // When two rows have the same id, the first one counts.
        auto row = std::ranges::find_if(rows, [&](const Row& r) { return !r.empty() && r[0] == id; });
        if (row == rows.end())
        {
            if (!onlyChanges) continue;
            object.parent().remove_child(object);
            std::cout << "Removed node with id " << id << " because it doesn't exist\n";
            continue;
        }
        // Checked before the object is touched, as the loop below reads up to cell Columns.size().
        // Further cells are ignored.
        if (row->size() <= sheet.Columns.size())
            throw std::invalid_argument(id + ": the row has " + std::to_string(row->size()) + " cells, not " +
                                        std::to_string(sheet.Columns.size() + 1));

        for (size_t c = 0; c < sheet.Columns.size(); ++c)
        {
            const Column& column = sheet.Columns[c];
            const std::string& value = (*row)[c + 1];
            pugi::xpath_node cell = object.select_node(column.Path.c_str());
            if (column.As == Form::Duration)
            {
                // SetValueDuration would take an unreadable text for 0, so it is refused here. An
                // empty cell may pass: it removes the duration.
                if (!value.empty() && !ReadInt(value))
                    throw std::invalid_argument(id + ": \"" + value + "\" is no whole number of seconds");
                SetValueDuration(cell.node(), value);
                continue;
            }
            bool isNew = SetValue(cell, value);
            // A shop item says its price and its goods twice.
            std::string side = column.Path.substr(0, 4);
            // The sides "cost" and "gain" both have four letters, which is why the first four of
            // the path name the element. A new cost/itemModifier[1]/@current of -50 also sets
            // cost/@value, to 50 without the minus.
            if (isNew && sheet.Name == "Shop" && column.Path.ends_with("/@current"))
                SetValue(object.select_node((side + "/@value").c_str()), value, true);
        }
    }
}

void XMLRemaper::AssembleOverrides(pugi::xml_document& document, const std::vector<Row>& rows)
{
    pugi::xml_node content = document.child("content");
    content.remove_child("overrides");
    pugi::xml_node overrides = content.append_child("overrides");
    for (const Row& row : rows)
    {
        if (row.size() < 3) throw std::invalid_argument("an override is a name, \"true\" or \"false\", and a value");
        // Spreadsheets like to turn true into TRUE, so the case is evened out.
        std::string use = row[1];
        std::ranges::transform(use, use.begin(), [](unsigned char c) { return std::tolower(c); });
        pugi::xml_node setting = overrides.append_child("override");
        setting.append_attribute("name") = row[0].c_str();
        setting.append_attribute("use") = use.c_str();
        setting.append_attribute("value") = row[2].c_str();
    }
}

void XMLRemaper::Sort(const pugi::xml_document& source, pugi::xml_document& target)
{
    std::vector<std::string> order;
    for (pugi::xml_node section : source.document_element().children()) order.push_back(section.name());
    auto place = [&](const pugi::xml_node& section)
    {
        // A section that the source lacks gets -1 and so comes before place 0. Comments and plain
        // text have an empty name and are placed by that.
        auto found = std::ranges::find(order, section.name());
        return found == order.end() ? -1 : int(found - order.begin());
    };
    pugi::xml_node root = target.document_element();
    // The handles are copied first, because moving nodes while walking over the children would
    // change the list under the loop.
    std::vector<pugi::xml_node> sections(root.begin(), root.end());
    std::ranges::stable_sort(sections, {}, place);
    // Each section goes to the end in turn, so after the last one they stand in sorted order. With
    // a, b, c in the source, a target c, x, a has the places 2, -1, 0 and becomes x, a, c.
    for (const pugi::xml_node& section : sections) root.append_move(section);
}

bool XMLRemaper::SetValue(const pugi::xpath_node& node, const std::string& value, bool absolute)
{
    std::string before = GetValueNumber(node), now = value;
    // An attribute that is missing or empty stays so, which lets the empty cells of an export come
    // back without creating anything.
    if (before.empty()) return false;
    if (absolute) std::erase(now, '-');
    node.attribute().set_value(now.c_str());
    return CheckForChange(before, now);
}

bool XMLRemaper::SetValueDuration(pugi::xml_node duration, const std::string& seconds)
{
    if (!duration) return false;
    if (seconds.empty()) return duration.parent().remove_child(duration);
    int all = ReadInt(seconds).value_or(0);
    std::string before = GetValueDuration(duration);
    // An equal length leaves the attributes as they were written: minutes="90" isn't turned into
    // an hour and 30 minutes when the cell still says 5400.
    if (!CheckForChange(before, seconds)) return false;
    std::cout << "old : " << before << ", new: " << seconds << '\n';

    duration.remove_attributes();
    duration.remove_children();
    // Splits the seconds into units and leaves out those that are zero. 93784 gives 4 seconds, 184
    // / 60 = 3 minutes, 7384 / 3600 = 2 hours and 1 day.
    if (all % 60 > 0) duration.append_attribute("seconds") = all % 60;
    if (all % 3600 >= 60) duration.append_attribute("minutes") = all % 3600 / 60;
    if (all % 86400 >= 3600) duration.append_attribute("hours") = all % 86400 / 3600;
    if (all >= 86400) duration.append_attribute("days") = all / 86400;
    return true;
}

std::string XMLRemaper::GetValueString(const pugi::xpath_node& node)
{
    std::string value = GetValueNumber(node);
    return value.empty() ? "" : "\"" + value + "\"";
}

// Hands out the attribute's text as it stands, without checking that it is a number;
// GetValueString builds on that.
std::string XMLRemaper::GetValueNumber(const pugi::xpath_node& node)
{
    return node.attribute().value();
}

std::string XMLRemaper::GetValueDuration(const pugi::xml_node& duration)
{
    struct Unit
    {
        const char* Name;
        int Seconds;
    };
    int seconds = 0;
    // Tells a duration of 0, which gives "0", from an element without any unit or no element at
    // all, which give an empty cell.
    bool hasAny = false;
    for (const Unit& unit : {Unit{"seconds", 1}, Unit{"minutes", 60}, Unit{"hours", 3600}, Unit{"days", 86400}})
        if (pugi::xml_attribute part = duration.attribute(unit.Name))
        {
            hasAny = true;
            seconds += unit.Seconds * int(Engine::Round(ReadFloat(part.value()).value_or(0)));
        }
    return hasAny ? std::to_string(seconds) : "";
}

bool XMLRemaper::CheckForChange(const std::string& before, const std::string& now)
{
    // Whole numbers are compared exactly, since a float can't tell 16777216 from 16777217.
    if (std::optional<int> a = ReadInt(before), b = ReadInt(now); a && b) return *a != *b;
    std::optional<float> a = ReadFloat(before), b = ReadFloat(now);
    if (!a || !b) return before != now;
    // Differences below about a millionth of the larger number don't count. The tiny lower bound
    // is for two zeros: without it the test would be 0 >= 0 and report a change.
    return std::abs(*b - *a) >= std::max(1e-6f * std::max(std::abs(*a), std::abs(*b)), 8 * std::numeric_limits<float>::denorm_min());
}

}
