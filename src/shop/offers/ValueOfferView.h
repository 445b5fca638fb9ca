#pragma once

#include "ui/dialogs/DialogView.h"

namespace Engine
{
class ScrollView;
}

namespace ThornwakeIsland
{

class DailyRewardItemView;
class GemOfferItemView;
class StandardOfferItemView;
struct Offers;

// Everything that is offered, below the day's parcel. Nobody has to pay for that one.
class ValueOfferView : public DialogView
{
public:
    static inline Engine::Ref<ValueOfferView> instance;

    // Set by the scene.
    Engine::ScrollView* scrollRect = nullptr;
    DailyRewardItemView* dailyRewardView = nullptr;
    StandardOfferItemView *standardView = nullptr, *dailyPackView = nullptr;
    GemOfferItemView* gemView = nullptr;

    void UpdateContent(const Offers& offers);

    void Show() override;
    void OnCreate() override;
};

}
