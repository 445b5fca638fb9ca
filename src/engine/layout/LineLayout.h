#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Engine
{

// What rows and columns have in common: children one after the other along one axis.
class LineLayout : public LayoutGroup
{
public:
    float Spacing = 0;
    Axes FitChildren;    // gives the children the sizes they would like; otherwise they keep their own
    Axes ExpandChildren; // shares out what is left among all, as if each were flexible

    Room WidthWanted() const override;
    Room HeightWanted(float width) const override;

protected:
    explicit LineLayout(bool vertical) : vertical(vertical) {}

private:
    const bool vertical;
};

}
