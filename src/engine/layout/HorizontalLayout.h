#pragma once

#include "engine/layout/LineLayout.h"

namespace Engine
{

// Places the children side by side, from left to right.
class HorizontalLayout : public LineLayout
{
public:
    HorizontalLayout() : LineLayout(false) {}
};

}
