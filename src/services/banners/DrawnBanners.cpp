#include "services/banners/DrawnBanners.h"

#include "engine/draw/Image.h"
#include "engine/draw/Screen.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void DrawnBanners::Create(const std::string& unit, const AdViewConfiguration& place)
{
    Destroy(unit);
    if (!Board) return;
    banner = Board->AddChild("banner");
    banner->Add<Image>();
    Node& strip = banner->AddChild("strip"); // what is behind it can be seen at both ends
    strip.SetAnchors({0.1f, 0.1f}, {0.9f, 0.9f});
    strip.SetSizeDelta({0, 0});
    strip.Add<Image>().Color = {0.9f, 0.65f, 0.23f, 1};
    banner->SetActive(false);
    SetWidth(unit, Board->Size().X);
    SetPlace(unit, place);
    AdInfo info{.Placement = "", .Network = "Drawn", .Unit = unit, .Format = "BANNER"};
    Tell(Answer<Done>{this, [this, info] { OnStep.Raise(AdStep::Loaded, info, ""); }});
}

void DrawnBanners::Destroy(const std::string&)
{
    if (banner) banner->Destroy();
    banner = nullptr;
}

void DrawnBanners::SetShown(const std::string&, bool isShown)
{
    if (banner) banner->SetActive(isShown);
}

void DrawnBanners::SetPlace(const std::string&, const AdViewConfiguration& place)
{
    static constexpr Vec2 Corners[] = {{0, 1}, {0.5f, 1}, {1, 1}, {0.5f, 0.5f}, {0, 0.5f}, {1, 0.5f}, {0, 0}, {0.5f, 0}, {1, 0}};
    if (!banner) return;
    Vec2 corner = Corners[place.UsePosition ? int(place.Position) : 0];
    banner->SetAnchors(corner, corner);
    banner->SetPivot(corner);
    banner->SetPosition(place.UsePosition ? Vec2() : place.Offset * Vec2{1, -1});
}

void DrawnBanners::SetWidth(const std::string&, float width)
{
    if (banner) banner->SetSize({width, AdaptiveHeight(width)});
}

void DrawnBanners::SetColor(const std::string&, Rgba color)
{
    if (banner) banner->Get<Image>()->Color = color;
}

Rect DrawnBanners::Layout(const std::string&) const
{
    if (!banner) return {};
    Rect place = banner->BoundsIn(*Board), board = Board->LocalRect();
    return {place.X - board.X, board.Max().Y - place.Max().Y, place.Width, place.Height};
}

// As banners usually are: 50 points on a phone, and more on larger screens.
float DrawnBanners::AdaptiveHeight(float width) const
{
    return std::clamp((width < 0 ? Screen::DesignSize().X : width) * 0.15f, 50.0f, 90.0f);
}

float DrawnBanners::Density() const
{
    return Screen::PixelSize().X / Screen::DesignSize().X;
}

}
