#pragma once

#include "services/outside/AdNetwork.h"

#include <string>

namespace ThornwakeIsland
{

// Stands where advertisements would be: for a reward, players look at a postcard. There is always one, and nothing else is ever
// shown to them.
class Postcards : public AdNetwork, public Engine::Trackable
{
public:
    void Start(Answer<Done> answer) override { Tell(std::move(answer)); }
    void SetUser(const std::string&) override {}
    void SetConsent(bool, bool) override {}

    void Load(AdType type, const std::string& unit) override;
    bool IsReady(const std::string& unit) const override;
    void Show(const std::string& unit, const std::string& placement, const std::string& reward) override;

private:
    std::string loaded; // the unit that has one
};

}
