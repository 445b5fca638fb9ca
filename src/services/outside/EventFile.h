#pragma once

#include "services/outside/Quiet.h"

#include <fstream>

namespace ThornwakeIsland
{

// Writes events into a file, a line of JSON each, in place of a service that collects them. For developers: ./play --events FILE
class EventFile : public NoEvents
{
public:
    explicit EventFile(const std::string& path) : file(path, std::ios::app) {}

    bool IsThere() const override { return true; }
    void Send(const std::string& name, const EventFields& fields) override;
    void TrackAd(const AdInfo& ad) override;
    void TrackPurchase(const std::string& store, const std::string& currency, float amount, const std::string& item,
                       const std::string& category) override;
    void Log(const std::string& line) override { Send("log", {{"line", line}}); }
    void Exception(const std::string& words) override { Send("exception", {{"words", words}}); }

private:
    std::ofstream file;
};

}
