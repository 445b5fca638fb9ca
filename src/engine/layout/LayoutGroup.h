#pragma once

#include "engine/core/Maths.h"
#include "engine/layout/Align.h"
#include "engine/layout/LayoutPart.h"
#include "engine/layout/Room.h"

namespace Engine
{

struct Margins
{
    float Left = 0, Right = 0, Top = 0, Bottom = 0;
    friend constexpr bool operator==(const Margins&, const Margins&) = default;
};

struct Axes
{
    bool Width = false, Height = false;
    friend constexpr bool operator==(const Axes&, const Axes&) = default;
};

// Base of what places the children of its node. Inactive ones take no room.
class LayoutGroup : public LayoutPart, public ContentSize
{
public:
    LayoutGroup();

    Margins Padding;
    Align Alignment = Align::TopLeft; // of the children together, when there is room left

    // Whether this child takes part. The layout then decides where it is.
    bool Places(const Node& child) const;

protected:
    friend class LayoutStep;

    // Gives the children their places, and their sizes where it decides on them.
    virtual void PlaceChildren() = 0;

    uint64_t Fingerprint() const override;

    // Puts a child at a distance from the left or the upper edge of its parent.
    static void PutAcross(Node& child, float left);
    static void PutDown(Node& child, float top);
};

}
