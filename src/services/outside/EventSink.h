#pragma once

#include "services/outside/AdNetwork.h"

#include <string>
#include <utility>
#include <vector>

namespace ThornwakeIsland
{

using EventFields = std::vector<std::pair<std::string, std::string>>;

// The service that collects events of games, and reports of their failures.
class EventSink
{
public:
    virtual ~EventSink() = default;

    virtual bool IsThere() const { return true; } // false: events go nowhere, and needn't be worked out
    virtual void Start(Answer<Done> answer) = 0;  // answers when events are collected
    virtual void Check(Answer<Done> answer) = 0;  // fails when this device can't report failures
    virtual void SetUser(const std::string& id) = 0;
    virtual void SetCollecting(bool may) = 0; // as the player has consented

    virtual void Send(const std::string& name, const EventFields& fields) = 0;

    // For statistics of what is earned: by advertisements, and by purchases in a store.
    virtual void TrackAd(const AdInfo& ad) = 0;
    virtual void TrackPurchase(const std::string& store, const std::string& currency, float amount, const std::string& item,
                               const std::string& category) = 0;

    // For reports of failures: what happened before, what was caught, and how things stood.
    virtual void Log(const std::string& line) = 0;
    virtual void Exception(const std::string& words) = 0;
    virtual void SetKey(const std::string& key, const std::string& value) = 0;
};

}
