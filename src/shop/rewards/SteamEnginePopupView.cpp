/*
 * Offers two ways to start the steam engine: with gems, which costs nothing as long as IsFree
 * holds, or with a video. The popup gets its engine when it opens and leaves the start to
 * BeginGems or BeginAds, so it keeps no times of its own.
 */
#include "shop/rewards/SteamEnginePopupView.h"

#include "content/language/Localization.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "services/ads/RewardedAds.h"
#include "services/ads/RewardedVideo.h"
#include "shop/GemPayment.h"
#include "shop/rewards/TimeMashineView.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void SteamEnginePopupView::CreatePopupSteamEngine(TimeMashineView* engine)
{
    PopupManagerView::Open<SteamEnginePopupView>(engine->Object->Name, "SteamEnginePopupView",
                                                 [=](SteamEnginePopupView& popup) { popup.SteamEngine = engine; });
}

void SteamEnginePopupView::Init()
{
    PopupView::Init();
    Refresh();
}

void SteamEnginePopupView::Refresh()
{
    constexpr int Free = 651;
    textButton->SetText(TimeMashineView::IsFree() ? Localization::Get(Free) : WriteGems(TimeMashineView::STEAM_ENGINE_GEMS_PRICE));
}

void SteamEnginePopupView::OnEnable()
{
    offer.Begin();
    if (auto* ads = RewardedAds::instance.Get()) ads->OnAdLoaded.Add(this, &SteamEnginePopupView::OnLoaded);
    // The event tells only of later loads, so an ad that is already there has to be noticed here.
    OnLoaded();
}

void SteamEnginePopupView::OnDisable()
{
    if (auto* ads = RewardedAds::instance.Get()) ads->OnAdLoaded.Remove(this, &SteamEnginePopupView::OnLoaded);
}

void SteamEnginePopupView::OnLoaded()
{
    watchAddButton->Interactable = RewardedVideo::IsReady();
}

void SteamEnginePopupView::OnBuy()
{
    if (!offer.IsSeen()) return;
    // This may be called when the popup is already closed, so it holds a Ref and goes on only
    // while the popup is shown. OnBuy then starts over and asks again whether the engine is free.
    auto again = [self = Ref(this)]
    {
        if (self && self->Object->IsShown()) self->OnBuy();
    };
    if (!TimeMashineView::IsFree() && !PayGems(TimeMashineView::STEAM_ENGINE_GEMS_PRICE, "Island", "Island", again)) return;
    SteamEngine->BeginGems();
    OnClose();
}

void SteamEnginePopupView::OnWatchAd()
{
    // The popup closes right after this call, so the callback captures the engine and not the
    // popup.
    RewardedVideo::Show("Steam Engine", "Steam Engine Activation",
                        {SteamEngine, [engine = SteamEngine](bool isWatched)
                         {
                             if (isWatched) engine->BeginAds();
                         }});
    OnClose();
}

}
