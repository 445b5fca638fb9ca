#include "garden/board/tiles/GardenTileIcon.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenTileIcon* GardenTileIcon::Show(Sprite* sprite)
{
    if (sprite) SetSprite(sprite);
    icon->Color = {1, 1, 1, 0};
    Tweens::Fade(icon, 1, 0.5f);
    return this;
}

GardenTileIcon* GardenTileIcon::SetSprite(Sprite* sprite)
{
    icon->Picture = sprite;
    icon->SetNativeSize();
    return this;
}

void GardenTileIcon::Remove()
{
    Tweens::Kill(icon);
    Tweens::Fade(icon, 0, 0.2f).OnEnd(this, &GardenTileIcon::Destroy);
}

void GardenTileIcon::Destroy()
{
    Tweens::Kill(icon);
    icon->Color = {};
    Poolable::Destroy();
}

}
