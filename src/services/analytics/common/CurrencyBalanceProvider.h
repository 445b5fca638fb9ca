#pragma once

#include "services/analytics/common/EventSender.h"

#include <mutex>
#include <vector>

namespace ThornwakeIsland
{

// How much the player has of each currency, as far as changes were told, from whatever thread.
class CurrencyBalanceProvider : public IAnalyticsProvider
{
public:
    void Set(const std::string& currency, std::string balance);

    void Init() override;
    void Write(AnalyticsEvent& event) override;

private:
    struct Balances
    {
        std::vector<std::string> keys, values;

        template<class Io> void Fields(Io& field)
        {
            field("keys", keys);
            field("values", values);
        }
    };
    Balances balances;
    std::mutex lock; // for them
};

}
