#include "ui/stats/StatView.h"

#include "engine/draw/Image.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void StatView::SetFullSprite(Sprite* sprite)
{
    fullImage->Picture = sprite;
}

void StatView::SetIconSprite(Sprite* sprite)
{
    iconImage->Picture = sprite;
    if (sprite) iconImage->SetNativeSize();
}

float StatView::BarWidth() const
{
    return fullImage ? std::trunc(fullImage->Object->Parent()->Size().X) : 0;
}

void StatView::SetBarProgress(Image* bar, float progress)
{
    float width = BarWidth();
    if (!bar || width == 0 || std::isnan(progress)) return;
    Node* node = bar->Object;
    node->SetAnchors(node->AnchorMin(), {std::floor(width * progress) / width, node->AnchorMax().Y});
}

}
