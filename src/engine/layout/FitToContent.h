#pragma once

#include "engine/core/Component.h"
#include "engine/layout/LayoutGroup.h"

namespace Engine
{

// Gives its node the size that the content on it would like: a list as long as its rows, a bubble as wide as its text.
class FitToContent : public Component
{
public:
    Axes Fit{true, true}; // along which axes
};

}
