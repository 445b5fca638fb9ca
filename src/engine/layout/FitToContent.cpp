#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutStep.h"

namespace Engine
{

FitToContent::FitToContent()
{
    if (Object) LayoutStep::Arranges(*Object);
}

float FitToContent::SizeOf(const Node& node, bool height, float width)
{
    auto* fit = node.Get<FitToContent>();
    Room room;
    if (fit && fit->Enabled() && (height ? fit->Fit.Height : fit->Fit.Width))
        if (height ? AskHeight(node, width, room) : AskWidth(node, room)) return room.Preferred;
    return height ? node.Size().Y : node.Size().X;
}

void FitToContent::Apply()
{
    float width = SizeOf(*Object, false, 0);
    Object->SetSize({width, Object->Size().Y}); // first, because the height of a text depends on it
    Object->SetSize({width, SizeOf(*Object, true, width)});
}

}
