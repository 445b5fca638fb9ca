#pragma once

#include "engine/core/Node.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
class RawImage;
}

namespace ThornwakeIsland
{

class OfferBuyButtonView;
struct PackItemData;

// A line of an offer: what is in it, or one of several things that can be had.
class PackItemView : public Engine::Component
{
public:
    // Set by the template; all but the description may be missing.
    Engine::Label* description = nullptr;
    Engine::Label* title = nullptr;
    Engine::Image* image = nullptr;
    Engine::RawImage* star = nullptr; // behind the image
    OfferBuyButtonView* buy = nullptr;

    void Show(const PackItemData& item);
    void SetOnline(bool isOnline); // without a network only its picture is seen
    void OnResize() override;

    // Makes a list show these, a line each. Lines that are there already stay.
    static void Show(std::vector<PackItemView*>& lines, const std::vector<PackItemData>& items, const char* name, Engine::Node* container);
};

}
