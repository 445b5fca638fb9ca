#pragma once

#include "engine/draw/Visual.h"

namespace Engine
{

// Clips what is below it to the shape of the image beside it, for touches too. The image is drawn as well.
class Mask : public Visual
{
public:
    Mask() : Visual(VisualKind::Mask) {}
};

// Clips what is below it to its node's rectangle, for touches too.
class RectMask : public Visual
{
public:
    RectMask() : Visual(VisualKind::RectMask) {}
};

}
