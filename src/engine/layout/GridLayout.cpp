#include "engine/layout/GridLayout.h"

namespace Engine
{

Room GridLayout::WidthWanted() const
{
    int count = Count();
    float least = SizeOf(Columns > 0 ? Columns : 1, 1).X;
    float preferred = SizeOf(Columns > 0 ? Columns : int(std::ceil(std::sqrt(float(count)))), 1).X; // about a square
    return {least, std::max(least, preferred), 0};
}

Room GridLayout::HeightWanted(float width) const
{
    int columns = ColumnsIn(width), rows = (Count() + columns - 1) / columns;
    float height = SizeOf(1, rows).Y;
    return {height, height, 0};
}

void GridLayout::PlaceChildren()
{
    Vec2 space = Object->Size();
    int count = Count(), columns = ColumnsIn(space.X), rows = (count + columns - 1) / columns;
    Vec2 left = space - SizeOf(std::min(columns, count), rows);
    Vec2 begin = Vec2{Padding.Left, Padding.Top} + left * Vec2{ShareLeft(Alignment), ShareAbove(Alignment)};
    int i = 0;
    for (Node* child : Object->LiveChildren())
    {
        if (!Places(*child)) continue;
        Vec2 place = begin + (CellSize + Spacing) * Vec2{float(i % columns), float(i / columns)};
        child->SetSize(CellSize);
        PutAcross(*child, place.X);
        PutDown(*child, place.Y);
        ++i;
    }
}

int GridLayout::Count() const
{
    return int(std::ranges::count_if(Object->LiveChildren(), [this](Node* child) { return Places(*child); }));
}

int GridLayout::ColumnsIn(float width) const
{
    if (Columns > 0) return Columns;
    float room = width - Padding.Left - Padding.Right + Spacing.X, column = CellSize.X + Spacing.X;
    return column > 0 ? std::max(1, int(room / column + 0.001f)) : 1;
}

Vec2 GridLayout::SizeOf(int columns, int rows) const
{
    auto span = [](int cells, float cell, float between) { return cells > 0 ? float(cells) * (cell + between) - between : 0; };
    return {Padding.Left + span(columns, CellSize.X, Spacing.X) + Padding.Right,
            Padding.Top + span(rows, CellSize.Y, Spacing.Y) + Padding.Bottom};
}

uint64_t GridLayout::Fingerprint() const
{
    return LayoutGroup::Fingerprint() ^ Mix(CellSize.X, CellSize.Y, Spacing.X, Spacing.Y, Columns);
}

}
