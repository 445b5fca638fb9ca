/*
 * Declares the popup through which the player starts the steam engine.
 */
#pragma once

#include "ui/messages/PopupView.h"
#include "ui/widgets/FirstSight.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

class TimeMashineView;

// Starts the steam engine: for gems, or for a postcard.
class SteamEnginePopupView : public PopupView
{
public:
    static void CreatePopupSteamEngine(TimeMashineView* engine);

    Engine::Label* textButton = nullptr; // the price
    Engine::Button* watchAddButton = nullptr;
    // Set by CreatePopupSteamEngine on opening; OnBuy and OnWatchAd need it.
    TimeMashineView* SteamEngine = nullptr;

    void OnBuy();
    void OnWatchAd();

    void Init() override;
    void Refresh() override;
    void OnEnable() override;
    void OnDisable() override;

private:
    void OnLoaded();

    // Begun anew in OnEnable; until it reports the offer as seen, OnBuy ignores taps.
    FirstSight offer;
};

}
