#include "tools/content/TextTable.h"

#include <charconv>

namespace ThornwakeIsland::Tools
{

namespace
{

std::vector<std::string> Split(const std::string& text, char at)
{
    std::vector<std::string> parts(1);
    for (char c : text)
        if (c == at)
            parts.emplace_back();
        else
            parts.back() += c;
    return parts;
}

bool ReadWhole(const std::string& text, int& value)
{
    auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    return error == std::errc() && end == text.data() + text.size();
}

void ReplaceAll(std::string& text, const std::string& what, const std::string& with)
{
    for (size_t at = text.find(what); at != text.npos; at = text.find(what, at + with.size())) text.replace(at, what.size(), with);
}

}

TextTable TextTable::Read(std::string_view language, const std::vector<Document>& files, Findings& findings)
{
    TextTable table;
    table.Language = language;
    for (const Document& file : files) table.Add(file, findings);
    return table;
}

void TextTable::Add(const Document& file, Findings& findings)
{
    int number = 0;
    for (std::string& line : Split(file.Text, '\n'))
    {
        ++number;
        if (line.ends_with('\r')) line.pop_back();
        if (line.empty() || line[0] == '#' || line == "id\ttext") continue;
        std::vector<std::string> cells = Split(line, '\t');
        auto refuse = [&](const std::string& what) { findings.Error(PlaceIn(file.File, number), what); };

        if (cells.size() < 2)
            refuse("a line is an id, a tab and the text");
        else if (cells[0] == "version")
            Version = cells[1];
        else if (int id = 0; cells[0] == "revision")
            ReadWhole(cells[1], Revision) ? void() : refuse("a revision is a number");
        else if (!ReadWhole(cells[0], id) || id <= 0)
            refuse("\"" + cells[0] + "\" is no text id");
        else if (cells[1].empty())
            refuse("text " + cells[0] + " is empty");
        else if (cells.size() > 3 || (cells.size() == 3 && cells[2] != "same"))
            refuse("behind the text of " + cells[0] + " only \"same\" may stand");
        else
        {
            ReplaceAll(cells[1], "\\n", "\n");
            if (cells[1].find('\\') != std::string::npos) refuse("a backslash is only written in \"\\n\"");
            auto [place, isNew] = Texts.insert({id, {cells[1], PlaceIn(file.File, number), cells.size() == 3}});
            if (!isNew) refuse("text " + cells[0] + " stands in " + place->second.Place + " already");
        }
    }
}

}
