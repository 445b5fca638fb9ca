#pragma once

#include "ui/views/BasicView.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

class OfferBuyButtonView;
class PackItemView;
class TimeStatView;
class ValuePackData;

// One pack among the offers. It says what is in it, line by line; or who comes, and lets one look inside.
class StandardOfferItemView : public BasicView
{
public:
    // Set by the template. Some cards have lines, the others the rest.
    Engine::Label* title = nullptr;
    TimeStatView* timerView = nullptr;
    OfferBuyButtonView* buyButton = nullptr;
    Engine::Node* itemContainer = nullptr;
    Engine::Label* description = nullptr;
    Engine::Image* portrait = nullptr;
    Engine::Label* nextText = nullptr; // when the next one comes, in place of what was in it, once it was taken

    Engine::Node* goOnline = nullptr; // stands there instead of times and prices as long as there is no network

    void SetData(ValuePackData* pack, bool isOnline); // null hides the card
    ValuePackData* Data() const { return data; }

    void OnMoreInfo();
    void OnBuyClick();

    void Refresh() override;
    void OnFrame() override;

private:
    ValuePackData* data = nullptr;
    bool online = true;
    std::vector<PackItemView*> lines;
};

}
