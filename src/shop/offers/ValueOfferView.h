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

// Everything that is offered, below the daily parcel, which is free.
class ValueOfferView : public DialogView
{
public:
    static inline Engine::Ref<ValueOfferView> instance;
    static constexpr float Frame = 36; // above and below the list

    // Set by the scene.
    Engine::ScrollView* scrollRect = nullptr;
    DailyRewardItemView* dailyRewardView = nullptr;
    StandardOfferItemView *standardView = nullptr, *dailyPackView = nullptr;
    GemOfferItemView* gemView = nullptr;

    void UpdateContent(const Offers& offers);
    bool IsLookedAt() const { return IsVisible() && state != DialogState::CLOSING; }

    void Show() override;
    void OnCreate() override;
};

}
