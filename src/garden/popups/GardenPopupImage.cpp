#include "garden/popups/GardenPopupImage.h"

#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/layout/LayoutElement.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenPopupImage::Init(std::string_view name, bool hasBackground, bool isHalf)
{
    const float scale = isHalf ? 0.5f : 1;
    background->SetEnabled(hasBackground);
    image->Picture = Sprites::Get(name);
    image->SetEnabled(image->Picture != nullptr);
    if (!image->Picture) return;
    const Vec2 size = image->Picture->Size * scale;
    layoutElement->Preferred = {Round(size.X), Round(size.Y)};
    image->Object->SetSize(layoutElement->Preferred);
}

}
