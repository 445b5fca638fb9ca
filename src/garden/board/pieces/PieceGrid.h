#pragma once

#include <array>

namespace ThornwakeIsland::Gardens
{

class GardenTileAddition;

// The cells of a piece, at most two by two; rows go down, and an empty cell holds none.
struct PieceGrid
{
    int Columns = 1, Rows = 1;
    std::array<GardenTileAddition*, 4> Cells{};

    GardenTileAddition*& At(int x, int y) { return Cells[size_t(y * Columns + x)]; }
    GardenTileAddition* At(int x, int y) const { return Cells[size_t(y * Columns + x)]; }
    bool Has(int x, int y) const { return x >= 0 && y >= 0 && x < Columns && y < Rows && At(x, y); }

    // A quarter turn, clockwise.
    PieceGrid Turned() const
    {
        PieceGrid turned{Rows, Columns, {}};
        for (int y = 0; y < Rows; ++y)
            for (int x = 0; x < Columns; ++x) turned.At(Rows - 1 - y, x) = At(x, y);
        return turned;
    }
};

}
