/*
 * Dresses a bird's card by rarity, with the big sprite in the top right corner and the small one
 * in both bottom corners, before PersonView fills in the rest.
 */
#include "island/people/PersonBirdView.h"

#include "content/records/people/Bird.h"
#include "engine/draw/Image.h"

namespace ThornwakeIsland
{

void PersonBirdView::Refresh()
{
    if (!model) return;
    // A model that is no bird keeps its corners.
    if (const auto* bird = As<Data::Bird>(model))
    {
        auto mark = [&](Engine::Sprite* big, Engine::Sprite* small)
        {
            cornerTR->Picture = big;
            cornerBR->Picture = cornerBL->Picture = small;
        };
        switch (bird->Rarity)
        {
        case Data::RarityType::Common: mark(cornerCommonBig, cornerCommonSmall); break;
        case Data::RarityType::Rare: mark(cornerRareBig, cornerRareSmall); break;
        case Data::RarityType::Epic: mark(cornerEpicBig, cornerEpicSmall); break;
        }
    }
    PersonView::Refresh();
}

}
