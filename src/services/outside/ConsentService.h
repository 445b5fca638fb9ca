#pragma once

#include "engine/core/Event.h"
#include "services/outside/Answer.h"

#include <string>
#include <utility>
#include <vector>

namespace ThornwakeIsland
{

struct ConsentNeeds
{
    bool MustAsk = false;        // the player has to be asked now
    bool IsBannerNeeded = false; // consent is needed where the player lives
};

struct SaleOptOut
{
    bool IsNoticeGiven = false;
    bool IsOptedOut = false;
};

// Asks players what may be done with their data, and remembers it.
class ConsentService
{
public:
    virtual ~ConsentService() = default;

    virtual void Start(Answer<ConsentNeeds> answer) = 0;
    virtual void ShowBanner(Answer<Done> answer) = 0; // answers when the player has closed it

    virtual std::vector<std::pair<std::string, bool>> Consents() const = 0; // by the id of the service that wants it
    virtual SaleOptOut OptOut() const = 0;

    Engine::Event<> OnUpdate; // the player has changed something
};

}
