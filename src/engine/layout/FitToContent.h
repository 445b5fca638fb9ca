#pragma once

#include "engine/layout/LayoutGroup.h"

namespace Engine
{

// Gives its node the size that the content on it would like: a list as long as its rows, a bubble as wide as its text.
// Where a layout around it decides on the size, that one has the say.
class FitToContent : public LayoutPart
{
public:
    FitToContent();

    Axes Fit{true, true}; // along which axes

    // The size of a node along an axis: what its content would like where it fits itself, else what it has.
    static float SizeOf(const Node& node, bool height, float width);

private:
    friend class LayoutStep;
    void Apply();
    uint64_t Fingerprint() const override { return Mix(Fit.Width, Fit.Height, Enabled()); }
};

}
