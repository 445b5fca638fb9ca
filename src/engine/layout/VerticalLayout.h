#pragma once

#include "engine/layout/LineLayout.h"

namespace Engine
{

// Places the children below one another, from top to bottom.
class VerticalLayout : public LineLayout
{
public:
    VerticalLayout() : LineLayout(true) {}
};

}
