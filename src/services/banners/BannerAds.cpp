#include "services/banners/BannerAds.h"

#include "services/ads/AdEvent.h"
#include "services/outside/Outside.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

void BannerAds::InitializeBannerAds(const std::string& unit, const BannerViewConfig& config)
{
    if (unit.empty())
    {
        message = "Banner Ads not found";
        return;
    }
    adUnitId = unit;
    CreateBanner(config.Configuration).SetColor(config.Color);
    Outside::Banners->OnStep.Add(this, &BannerAds::OnStep);
    message = "Banner ads initialized";
    isInitialized = true;
}

void BannerAds::OnDestroy()
{
    if (isInitialized) DestroyBanner();
}

void BannerAds::ShowBanner()
{
    if (!isInitialized) return;
    Outside::Banners->SetShown(adUnitId, true);
    message = "Showing banner";
}

void BannerAds::HideBanner()
{
    if (!isInitialized) return;
    Outside::Banners->SetShown(adUnitId, false);
    message = "Hiding banner";
}

BannerAds& BannerAds::CreateBanner(const AdViewConfiguration& place)
{
    Outside::Banners->Create(adUnitId, place);
    return *this;
}

void BannerAds::DestroyBanner()
{
    Outside::Banners->Destroy(adUnitId);
}

BannerAds& BannerAds::StartAutoRefresh()
{
    Outside::Banners->SetAutoRefresh(adUnitId, true);
    return *this;
}

BannerAds& BannerAds::StopAutoRefresh()
{
    Outside::Banners->SetAutoRefresh(adUnitId, false);
    return *this;
}

BannerAds& BannerAds::SetPosition(AdViewPosition position)
{
    Outside::Banners->SetPlace(adUnitId, {.Position = position, .Offset = {}});
    return *this;
}

BannerAds& BannerAds::SetPosition(Vec2 place)
{
    Outside::Banners->SetPlace(adUnitId, {.Offset = place, .UsePosition = false});
    return *this;
}

BannerAds& BannerAds::SetWidth(float width)
{
    Outside::Banners->SetWidth(adUnitId, width);
    return *this;
}

BannerAds& BannerAds::SetColor(Rgba color)
{
    Outside::Banners->SetColor(adUnitId, color);
    return *this;
}

Rect BannerAds::GetLayout() const
{
    return Outside::Banners->Layout(adUnitId);
}

float BannerAds::GetAdaptiveHeight() const
{
    return Outside::Banners->AdaptiveHeight(-1);
}

void BannerAds::OnStep(AdStep step, const AdInfo& info, const std::string& error)
{
    if (info.Unit != adUnitId) return;
    if (step == AdStep::LoadFailed) message = "Banner ad failed to load with error: " + error;
    if (step == AdStep::RevenuePaid) ReportImpression(info);
    if (step != AdStep::Loaded) return;
    message = "Banner ad loaded";
    loadedAdInfo = info;
    OnAdLoaded.Raise();
}

std::string BannerAds::ToString() const
{
    return fmt::format("isInitialized: {}\n{}\nmessage: {}", isInitialized ? "True" : "False", Describe(loadedAdInfo), message);
}

}
