#pragma once

#include "engine/core/Node.h"
#include "services/outside/BannerNetwork.h"

namespace ThornwakeIsland
{

// Paints an empty strip where a banner would be, so that developers see how much room one takes. There is one at a time.
class DrawnBanners : public BannerNetwork, public Engine::Trackable
{
public:
    Engine::Ref<Engine::Node> Board; // as large as the screen

    void Create(const std::string& unit, const AdViewConfiguration& place) override;
    void Destroy(const std::string& unit) override;
    void SetShown(const std::string& unit, bool isShown) override;
    void SetAutoRefresh(const std::string&, bool) override {} // it always looks the same
    void SetPlace(const std::string& unit, const AdViewConfiguration& place) override;
    void SetWidth(const std::string& unit, float width) override;
    void SetColor(const std::string& unit, Engine::Rgba color) override;
    Engine::Rect Layout(const std::string& unit) const override; // from the upper left corner, y downwards
    float AdaptiveHeight(float width) const override;
    float Density() const override;

private:
    Engine::Ref<Engine::Node> banner;
};

}
