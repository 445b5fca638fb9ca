#pragma once

#include "engine/core/Node.h"
#include "services/outside/BannerNetwork.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

struct BannerViewConfig
{
    AdViewConfiguration Configuration;
    Engine::Rgba Color{0, 0, 0, 0};
};

// One banner: shows it, hides it, and moves it about.
class BannerAds : public Engine::Component
{
public:
    // Makes the banner, which isn't seen before ShowBanner. The unit is the ad network's id for it; if it is empty, there is no banner.
    void InitializeBannerAds(const std::string& unit, const BannerViewConfig& config = {});

    void ShowBanner();
    void HideBanner();

    void DestroyBanner();

    // They answer the banner, so that calls can follow each other: banner.SetWidth(320).SetPosition(AdViewPosition::TopCenter)
    BannerAds& CreateBanner(const AdViewConfiguration& place);
    BannerAds& StartAutoRefresh();
    BannerAds& StopAutoRefresh();
    BannerAds& SetPosition(AdViewPosition position);
    BannerAds& SetPosition(Engine::Vec2 place);
    BannerAds& SetWidth(float width);
    BannerAds& SetColor(Engine::Rgba color);

    Engine::Rect GetLayout() const;
    float GetAdaptiveHeight() const; // of a banner as wide as the screen

    bool IsInitialized() const { return isInitialized; }
    const std::string& Message() const { return message; }
    Engine::Event<> OnAdLoaded;

    // The state of the banner in three lines, for developers.
    std::string ToString() const;

    void OnDestroy() override;

private:
    void OnStep(AdStep step, const AdInfo& info, const std::string& error);

    std::string adUnitId;
    bool isInitialized = false;
    std::string message;
    std::optional<AdInfo> loadedAdInfo;
};

}
