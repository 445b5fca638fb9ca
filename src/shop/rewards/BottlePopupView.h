#pragma once

#include "shop/rewards/RewardBottle.h"
#include "ui/messages/PopupView.h"

namespace ThornwakeIsland
{

// Tells what the bottle is good for, and opens it.
class BottlePopupView : public PopupView
{
public:
    RewardBottle* Bottle = nullptr;

    void OnClick()
    {
        Bottle->PlayVideo();
        OnClose();
    }
};

}
