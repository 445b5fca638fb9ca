#pragma once

#include "ui/messages/PopupView.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

namespace Data
{
class Base;
class Part;
}
namespace Logic
{
class ShopCostGain;
}

// Tells what a part is good for, and sells it.
class PartPopupView : public PopupView
{
public:
    Engine::Label *titleText = nullptr, *descriptionText = nullptr;
    Engine::Image* image = nullptr;
    Engine::Button* buyButton = nullptr;
    Engine::Label* buyText = nullptr;

    static void CreatePartPopup(Data::Part* part); // does nothing without a part

    void SetTarget(Data::Base* object);
    void OnBuy();

    void Refresh() override;
    void Clear() override;
    void OnFrame() override;

private:
    Logic::ShopCostGain* costGain = nullptr; // null: it isn't for sale
    Data::Base* target = nullptr;
    int stock = 0; // of the part
};

}
