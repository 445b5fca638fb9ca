#include "services/banners/QuenvaleBannerAds.h"

#include "services/ads/AdEvent.h"
#include "services/outside/Outside.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void QuenvaleBannerAds::InitializeBannerAds(const std::string& unit, const BannerViewConfig& config)
{
    if (unit.empty())
    {
        message = "Banner Ads not found";
        return;
    }
    adUnitId = unit;
    CreateBanner(config.Configuration);
    SetColor(config.Color);
    Outside::Banners->OnStep.Add(this, &QuenvaleBannerAds::OnStep);
    message = "Banner ads initialized";
    isInitialized = true;
}

void QuenvaleBannerAds::OnDestroy()
{
    if (isInitialized) DestroyBanner();
}

void QuenvaleBannerAds::ShowBanner()
{
    if (!isInitialized) return;
    Outside::Banners->SetShown(adUnitId, true);
    message = "Showing banner";
}

void QuenvaleBannerAds::HideBanner()
{
    if (!isInitialized) return;
    Outside::Banners->SetShown(adUnitId, false);
    message = "Hiding banner";
}

void QuenvaleBannerAds::CreateBanner(const AdViewConfiguration& place)
{
    Outside::Banners->Create(adUnitId, place);
}

void QuenvaleBannerAds::DestroyBanner()
{
    Outside::Banners->Destroy(adUnitId);
}

void QuenvaleBannerAds::SetAutoRefresh(bool isOn)
{
    Outside::Banners->SetAutoRefresh(adUnitId, isOn);
}

void QuenvaleBannerAds::SetPosition(AdViewPosition position)
{
    Outside::Banners->SetPlace(adUnitId, {.Position = position, .Offset = {}});
}

void QuenvaleBannerAds::SetPosition(Vec2 place)
{
    Outside::Banners->SetPlace(adUnitId, {.Offset = place, .UsePosition = false});
}

void QuenvaleBannerAds::SetWidth(float width)
{
    Outside::Banners->SetWidth(adUnitId, width);
}

void QuenvaleBannerAds::SetColor(Rgba color)
{
    Outside::Banners->SetColor(adUnitId, color);
}

Rect QuenvaleBannerAds::GetLayout() const
{
    return Outside::Banners->Layout(adUnitId);
}

void QuenvaleBannerAds::OnStep(AdStep step, const AdInfo& info, const std::string& error)
{
    if (info.Unit != adUnitId) return;
    if (step == AdStep::LoadFailed) message = "Banner ad failed to load with error: " + error;
    if (step == AdStep::RevenuePaid) ReportImpression(info);
    if (step != AdStep::Loaded) return;
    message = "Banner ad loaded";
    loadedAdInfo = info;
    OnAdLoaded.Raise();
}

std::string QuenvaleBannerAds::ToString() const
{
    return fmt::format("isInitialized: {}\n{}\nmessage: {}", isInitialized ? "True" : "False", Describe(loadedAdInfo), message);
}

}
