#include "ui/widgets/ImageView.h"

#include "engine/draw/Image.h"

namespace ThornwakeIsland
{

Engine::Sprite* ImageView::Sprite() const
{
    return image->Picture;
}

void ImageView::SetSprite(Engine::Sprite* sprite)
{
    image->Picture = sprite;
    Refresh();
}

void ImageView::Refresh()
{
    image->Object->SetScale({1, 1});
    image->SetEnabled(image->Picture); // without one there would be a white box
    if (!useNativeSize || !image->Picture) return;
    image->SetNativeSize();
    if (doubleSize) image->Object->SetSize(image->Object->Size() * 2);
}

}
