#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Engine
{

// Places the children in cells of equal size, row by row from the top left.
class GridLayout : public LayoutGroup
{
public:
    Vec2 CellSize{100, 100};
    Vec2 Spacing;
    int Columns = 0; // 0: as many as fit

    Room WidthWanted() const override;
    Room HeightWanted(float width) const override;

protected:
    void PlaceChildren() override;
    uint64_t Fingerprint() const override;

private:
    int Count() const; // of the children that take part
    int ColumnsIn(float width) const;
    Vec2 SizeOf(int columns, int rows) const; // with padding
};

}
