#pragma once

#include "engine/core/Maths.h"
#include "services/outside/AdNetwork.h"

#include <string>

namespace ThornwakeIsland
{

enum class AdViewPosition
{
    TopLeft,
    TopCenter,
    TopRight,
    Centered,
    CenterLeft,
    CenterRight,
    BottomLeft,
    BottomCenter,
    BottomRight
};

// Where a banner stands: at one of these positions, or so far from the upper left corner of the screen.
struct AdViewConfiguration
{
    AdViewPosition Position = AdViewPosition::TopLeft;
    Engine::Vec2 Offset;
    bool UsePosition = true;
};

// Strips of advertising at the edge of the screen, one a unit. Lengths are points: so many pixels as the screen's density says.
class BannerNetwork
{
public:
    virtual ~BannerNetwork() = default;

    virtual void Create(const std::string& unit, const AdViewConfiguration& place) = 0; // not yet seen
    virtual void Destroy(const std::string& unit) = 0;
    virtual void SetShown(const std::string& unit, bool isShown) = 0;
    virtual void SetAutoRefresh(const std::string& unit, bool isOn) = 0; // new ads replace the one that is shown
    virtual void SetPlace(const std::string& unit, const AdViewConfiguration& place) = 0;
    virtual void SetWidth(const std::string& unit, float width) = 0;
    virtual void SetColor(const std::string& unit, Engine::Rgba color) = 0; // behind it
    virtual Engine::Rect Layout(const std::string& unit) const = 0;

    virtual float AdaptiveHeight(float width) const = 0; // of a banner that is so wide; -1: as wide as the screen
    virtual float Density() const = 0;

    // What becomes of the banners. The text tells why something failed.
    Engine::Event<AdStep, const AdInfo&, const std::string&> OnStep;
};

}
