#include "ui/widgets/EssenceItemView.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"

#include <cmath>

namespace ThornwakeIsland
{

void EssenceItemView::SetRarity(Data::RarityType rarity)
{
    auto place = size_t(rarity);
    if (place >= Rarities) return;
    cornerTR->Override = cornersBig[place];
    for (Engine::Image* corner : otherCorners) corner->Override = cornersSmall[place];
}

void EssenceItemView::Refresh()
{
    if (model) amountText->SetText(std::to_string(int(std::floor(model->Current))));
}

}
