#pragma once

#include "engine/core/Component.h"
#include "engine/core/Maths.h"
#include "engine/layout/Align.h"
#include "engine/layout/ContentSize.h"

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

// Base of what places the children of its node. Inactive ones take no room. Set the fields whenever you like: changes
// are noticed in the layout step.
class LayoutGroup : public Component, public ContentSize
{
public:
    Engine::Margins Padding;
    Align Alignment = Align::TopLeft; // of the children together, when there is room left
};

}
