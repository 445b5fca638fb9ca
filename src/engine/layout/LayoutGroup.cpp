#include "engine/layout/LayoutGroup.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/LayoutStep.h"

namespace Engine
{

LayoutGroup::LayoutGroup()
{
    if (Object) LayoutStep::Arranges(*Object);
}

uint64_t LayoutGroup::Fingerprint() const
{
    Vec2 size = Object->Size();
    return Mix(Padding.Left, Padding.Right, Padding.Top, Padding.Bottom, int(Alignment), size.X, size.Y, Enabled());
}

bool LayoutGroup::Places(const Node& child) const
{
    return Enabled() && child.IsActive() && !LayoutElement::IsIgnored(child);
}

void LayoutGroup::PutAcross(Node& child, float left)
{
    if (child.AnchorMin().X != 0 || child.AnchorMax().X != 0)
    {
        float width = child.Size().X;
        child.SetAnchors({0, child.AnchorMin().Y}, {0, child.AnchorMax().Y});
        child.SetSizeDelta({width, child.SizeDelta().Y});
    }
    child.SetPosition({left + child.Pivot().X * child.SizeDelta().X, child.Position().Y});
}

void LayoutGroup::PutDown(Node& child, float top)
{
    if (child.AnchorMin().Y != 1 || child.AnchorMax().Y != 1)
    {
        float height = child.Size().Y;
        child.SetAnchors({child.AnchorMin().X, 1}, {child.AnchorMax().X, 1});
        child.SetSizeDelta({child.SizeDelta().X, height});
    }
    child.SetPosition({child.Position().X, -top - (1 - child.Pivot().Y) * child.SizeDelta().Y});
}

}
