#include "engine/layout/GridLayout.h"

namespace Engine
{

Room GridLayout::WidthWanted() const
{
    int count = int(Members().size());
    float least = SizeOf(Columns > 0 ? Columns : 1, 1).X;
    float preferred = SizeOf(Columns > 0 ? Columns : int(std::ceil(std::sqrt(float(count)))), 1).X; // about a square
    return {least, std::max(least, preferred), 0};
}

Room GridLayout::HeightWanted(float width) const
{
    int columns = ColumnsIn(width), rows = (int(Members().size()) + columns - 1) / columns;
    float height = SizeOf(1, rows).Y;
    return {height, height, 0};
}

void GridLayout::PlaceChildren()
{
    std::vector<Node*> members = Members();
    Vec2 space = Object->Size();
    int count = int(members.size()), columns = ColumnsIn(space.X), rows = (count + columns - 1) / columns;
    Vec2 left = space - SizeOf(std::min(columns, count), rows);
    Vec2 begin = Vec2{Padding.Left, Padding.Top} + left * Vec2{ShareLeft(Alignment), ShareAbove(Alignment)};
    for (int i = 0; i < count; ++i)
    {
        Vec2 place = begin + (CellSize + Spacing) * Vec2{float(i % columns), float(i / columns)};
        members[size_t(i)]->SetSize(CellSize);
        PutAcross(*members[size_t(i)], place.X);
        PutDown(*members[size_t(i)], place.Y);
    }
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
