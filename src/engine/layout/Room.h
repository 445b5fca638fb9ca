#pragma once

#include "engine/core/Node.h"

#include <algorithm>

namespace Engine
{

// How much room something would like along one axis. It never gets less than Min; of what is left over when everybody has
// the preferred size, each gets its Flexible share.
struct Room
{
    float Min = 0, Preferred = 0, Flexible = 0;

    // What it takes of a space that it has for itself.
    float In(float space) const { return std::clamp(space, Min, std::max(Min, Flexible > 0 ? space : Preferred)); }
};

// A component that knows how much room its content needs: labels, pictures, layouts.
class ContentSize
{
public:
    virtual ~ContentSize() = default;
    virtual Room WidthWanted() const = 0;
    virtual Room HeightWanted(float width) const = 0; // when it is that wide
};

// The wishes of all that stands on a node. A LayoutElement overrules its neighbours. False when nobody has any.
bool AskWidth(const Node& node, Room& room);
bool AskHeight(const Node& node, float width, Room& room);

}
