#include "garden/board/tiles/GardenTileAddition.h"

#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

GardenTileAddition* GardenTileAddition::Init(const GardenAddition& what, bool isSmall)
{
    addition = &what;
    smallIcon = isSmall;
    ShowIcon();
    return this;
}

void GardenTileAddition::SetSmallIcon(bool isSmall)
{
    if (smallIcon == isSmall) return;
    smallIcon = isSmall;
    ShowIcon();
}

void GardenTileAddition::ShowIcon()
{
    icon->Picture = smallIcon ? addition->spriteMini : addition->sprite;
    icon->SetNativeSize();
}

void GardenTileAddition::Destroy()
{
    addition = nullptr;
    Poolable::Destroy();
}

}
