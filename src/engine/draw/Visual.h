#pragma once

#include "engine/core/Node.h"

namespace Engine
{

enum class VisualKind : uint8_t
{
    None,
    Canvas,
    CanvasGroup,
    Graphic,
    Mask,
    RectMask
};

// The components that decide what is drawn. They carry their kind openly, because the draw step asks every component for
// it in every frame.
class Visual : public Component
{
public:
    static VisualKind KindOf(const Component& component) { return VisualKind(component.visual); }

protected:
    explicit Visual(VisualKind kind) { visual = uint8_t(kind); }
};

}
