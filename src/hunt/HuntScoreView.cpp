#include "hunt/HuntScoreView.h"

#include "engine/core/Node.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland
{

using namespace Engine;

void HuntScoreView::SetTier(int value)
{
    if (value == tier) return;
    tier = value;
    Refresh();
}

void HuntScoreView::Refresh()
{
    for (int i = 0; i < int(backgrounds.size()); ++i) backgrounds[size_t(i)]->Picture = i < tier - 1 ? fullSprite : emptySprite;
    Tweens::Kill(Object);
    Tweens::MoveX(Object, tier > 0 ? 0 : -Object->Size().X, 0.3f).SetEase(Ease::OutQuad);
}

}
