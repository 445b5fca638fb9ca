#include "island/map/MapImageView.h"

#include "engine/draw/Image.h"

namespace ThornwakeIsland
{

void MapImageView::SetSprite(Engine::Sprite* value)
{
    sprite = value;
    Refresh();
}

void MapImageView::Refresh()
{
    image->Picture = sprite;
    image->SetNativeSize();
}

}
