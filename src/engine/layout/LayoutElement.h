#pragma once

#include "engine/core/Maths.h"
#include "engine/core/Node.h"
#include "engine/layout/LayoutPart.h"

namespace Engine
{

// Tells the layout around its node how much room to give it, in place of what its content would like. -1: not given.
class LayoutElement : public LayoutPart
{
public:
    Vec2 Min{-1, -1};
    Vec2 Preferred{-1, -1};
    Vec2 Flexible{-1, -1};
    bool Ignore = false; // takes no part: the node stays where it is

    static bool IsIgnored(const Node& node)
    {
        auto* element = node.Get<LayoutElement>();
        return element && element->Ignore && element->Enabled();
    }

protected:
    uint64_t Fingerprint() const override { return Mix(Min.X, Min.Y, Preferred.X, Preferred.Y, Flexible.X, Flexible.Y, Ignore, Enabled()); }
};

}
