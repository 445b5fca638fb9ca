#pragma once

#include "shop/rewards/RewardBottle.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

// Tells what the bottle is good for, and opens it.
class BottlePopupView : public PopupView
{
public:
    static void CreatePopupBottle(RewardBottle* bottle)
    {
        PopupManagerView::Open<BottlePopupView>(bottle->Object->Name, "BottlePopupView",
                                                [=](BottlePopupView& popup) { popup.Bottle = bottle; });
    }

    RewardBottle* Bottle = nullptr;

    void OnClick()
    {
        Bottle->PlayVideo();
        OnClose();
    }
};

}
