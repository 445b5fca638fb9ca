#pragma once

namespace Engine
{

// How much room something would like along one axis. What is left over is shared out by Flexible.
struct Room
{
    float Min = 0, Preferred = 0, Flexible = 0;
};

// A component that knows how much room its content needs: labels, pictures, layouts. Whoever changes its content calls
// Layout::Mark on its node.
class ContentSize
{
public:
    virtual ~ContentSize() = default;
    virtual Room WidthWanted() const = 0;
    virtual Room HeightWanted(float width) const = 0; // when it is that wide
};

}
