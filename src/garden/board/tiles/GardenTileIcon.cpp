#include "garden/board/tiles/GardenTileIcon.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenTileIcon::Show(Sprite* sprite)
{
    icon->Picture = sprite;
    icon->SetNativeSize();
    icon->Color = {1, 1, 1, 0};
    Tweens::Fade(icon, 1, 0.5f);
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
