/*
 * Splits the text of a level table into rows by number, and rows into cells. The constructor walks
 * the text line by line and stores whole rows, leaving their cells to be parted later by Cells and
 * read by ParseInt. Tidy takes the same line ends and cells but gives text back, cut to the width
 * of the season.
 */
#include "rules/garden/LevelTable.h"

#include "content/reading/Numbers.h"

#include <algorithm>
#include <charconv>

namespace ThornwakeIsland::Gardens
{

// Takes the first line off the text. Every kind of line end counts once.
static std::string_view NextLine(std::string_view& text)
{
    size_t end = std::min(text.find_first_of("\r\n"), text.size());
    std::string_view line = text.substr(0, end);
    // Two different break characters in a row are one line end, two equal ones are two: "\r\n"
    // takes 2 off, "\n\n" takes 1 and leaves an empty line.
    size_t breaks = end == text.size()                                                                                        ? 0
                    : end + 1 < text.size() && text[end + 1] != text[end] && (text[end + 1] == '\r' || text[end + 1] == '\n') ? 2
                                                                                                                              : 1;
    text.remove_prefix(end + breaks);
    return line;
}

// The number that a line begins with, before its first comma; -1 without one.
static int IdOf(std::string_view line)
{
    int id = LevelTable::TakeNumber(line);
    // Something must follow the comma: "12,a" gives 12, but "12," and "12" give -1.
    return line.size() > 1 && line[0] == ',' ? id : -1;
}

LevelTable::LevelTable(Season season, std::string_view text)
{
    while (!text.empty())
    {
        std::string_view line = NextLine(text);
        int id = IdOf(line);
        if (id < 0) continue;
        Row row{std::string(line), {}};
        if (season == Season::Winter)
        {
            size_t last = line.rfind(',');
            // Needs text between the first comma and the last: "5,a,b" stays with group "b", while
            // "5,a" and "5,,b" are left out.
            if (last < line.find(',') + 2) continue;
            row.Group = line.substr(last + 1);
        }
        else
            row.Text = std::to_string(id) + std::string(line.substr(line.find(',')));
        if (id == 0)
            Points = row.Text;
        else
            Rows.emplace(id, std::move(row));
    }
}

std::vector<std::string_view> LevelTable::Cells(std::string_view line)
{
    std::vector<std::string_view> cells;
    auto following = std::ranges::count(line, '"');
    size_t from = 0;
    for (size_t at = 0; at < line.size(); ++at)
    {
        // Holds the number of quotes still ahead; an odd number means the comma stands inside a
        // pair. In 1,"a,b",c the middle comma has one quote ahead, so three cells come out.
        following -= line[at] == '"';
        if (line[at] != ',' || following % 2) continue;
        cells.push_back(line.substr(from, at - from));
        from = at + 1;
    }
    cells.push_back(line.substr(from));
    return cells;
}

int LevelTable::TakeNumber(std::string_view& text)
{
    int number = -1;
    // Also turns away a minus, which from_chars would accept. A number too big for an int gives -1
    // as well, though its digits are taken off.
    if (text.empty() || text[0] < '0' || text[0] > '9') return -1;
    auto [rest, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    text.remove_prefix(size_t(rest - text.data()));
    return error == std::errc() ? number : -1;
}

int LevelTable::ParseInt(Season season, std::string_view cell, int otherwise)
{
    std::string digits(cell);
    std::erase(digits, '%');
    if (season == Season::Summer && digits.find_first_of(".,eE") != std::string::npos) return otherwise;
    return Data::Numbers::ReadInt(digits).value_or(otherwise);
}

std::string LevelTable::Tidy(Season season, std::string_view text)
{
    std::string tidy;
    while (!text.empty())
    {
        std::vector<std::string_view> cells = Cells(NextLine(text));
        if (int(cells.size()) < CellCount(season)) continue;
        if (!tidy.empty()) tidy += '\n';
        std::string_view last = cells[size_t(CellCount(season) - 1)];
        // The cells are views into one line, so a single stretch from the first to the last wanted
        // cell brings the commas and quotes between them along.
        tidy.append(cells[0].data(), last.data() + last.size());
    }
    return tidy;
}

}
