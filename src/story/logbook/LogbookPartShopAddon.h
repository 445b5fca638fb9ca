#pragma once

#include "story/logbook/LogbookAddon.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
struct Sprite;
}

namespace ThornwakeIsland::Data
{
class Explore;
class ItemAmount;
}

namespace ThornwakeIsland
{

// A stall at the end of a search: players who don't want to look for a part any longer buy it. When
// nothing is left to be found, the search is over.
class LogbookPartShopAddon : public LogbookAddon<Data::Explore>
{
public:
    struct Slot
    {
        Engine::Image *view, *back, *image; // the hollow; the plate in it, and the part on that
        Engine::Label *text, *price;
        Engine::Node* button;
    };

    // Set by the template.
    std::vector<Slot> slots;
    Engine::Sprite *noPartSprite = nullptr, *existsPartSprite = nullptr, *canBuyPartSprite = nullptr, *hasPartSprite = nullptr;

    void BuyItem(size_t index);

protected:
    void UpdateAddon() override;

private:
    Data::ItemAmount* PartAt(size_t index) const; // null when the place has fewer
    void UpdateItem(size_t index);
    void Take(Data::ItemAmount& part);
};

}
