#pragma once

#include "engine/core/Event.h"
#include "services/outside/Answer.h"

#include <string>

namespace ThornwakeIsland
{

enum class AdType
{
    None,
    Interstitial,
    Rewarded,
    Banner
};

struct AdInfo
{
    std::string Placement; // as it was given to Show
    std::string Network;   // whose advertisement it is
    std::string Unit;
    std::string Format;
    double Revenue = 0; // in dollars, as far as it is known
};

enum class AdStep
{
    Loaded,
    LoadFailed,
    Displayed,
    DisplayFailed,
    Clicked,
    RewardReceived, // watched to its end
    Hidden,         // closed, after the reward or without one
    RevenuePaid
};

// Advertisements that fill the screen. A unit is one place for them in the network's books; it holds one that is loaded.
class AdNetwork
{
public:
    virtual ~AdNetwork() = default;

    virtual void Start(Answer<Done> answer) = 0;
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetConsent(bool hasConsent, bool doNotSell) = 0;

    virtual void Load(AdType type, const std::string& unit) = 0;
    virtual bool IsReady(const std::string& unit) const = 0;
    virtual void Show(const std::string& unit, const std::string& placement, const std::string& reward) = 0;

    // What becomes of the ads. Raised in a later frame than the call.
    Engine::Event<AdStep, const AdInfo&> OnStep;
};

}
