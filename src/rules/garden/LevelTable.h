#pragma once

#include "rules/garden/GardenTypes.h"

#include <map>
#include <string>
#include <vector>

namespace ThornwakeIsland::Gardens
{

// The levels of a season as they are written: a line for each, cells parted by commas. A newer table may come from outside, so
// nothing in it is trusted. Lines that don't begin with a number are headings, and of two with the same number the first counts.
class LevelTable
{
public:
    struct Row
    {
        std::string Text;
        std::string Group; // winter: the garden that the level belongs to; may be empty
    };

    LevelTable() = default;
    LevelTable(Season season, std::string_view text);

    std::map<int, Row> Rows; // by level, from 1 on
    std::string Points;      // row 0: what each plant is worth

    // The cells that every row has; a winter's last one is its group.
    static constexpr int CellCount(Season season) { return season == Season::Winter ? 25 : 26; }

    // Commas between quotes part nothing. They are counted from the end of the line, and stay in the cells.
    static std::vector<std::string_view> Cells(std::string_view line);

    // Takes the digits off that a text begins with; -1 when there are none.
    static int TakeNumber(std::string_view& text);

    // Whole numbers, also "25%"; the default for what is none.
    static int ParseInt(Season season, std::string_view cell, int otherwise = 0);

    // What is kept of a download: rows with all their cells, and no cell more.
    static std::string Tidy(Season season, std::string_view text);
};

}
