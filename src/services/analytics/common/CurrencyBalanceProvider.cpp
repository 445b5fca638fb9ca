#include "services/analytics/common/CurrencyBalanceProvider.h"

#include "services/BetterPrefs.h"

#include <algorithm>

namespace ThornwakeIsland
{

static constexpr const char* CurrencyBalance = "CurrencyBalance_key";

void CurrencyBalanceProvider::Init()
{
    std::scoped_lock alone(lock);
    balances = BetterPrefs::GetObject<Balances>(CurrencyBalance);
    if (balances.keys.size() != balances.values.size()) balances = {};
}

void CurrencyBalanceProvider::Set(const std::string& currency, std::string balance)
{
    std::scoped_lock alone(lock);
    auto known = std::ranges::find(balances.keys, currency);
    if (known != balances.keys.end())
    {
        balances.values[size_t(known - balances.keys.begin())] = std::move(balance);
        return;
    }
    balances.keys.push_back(currency);
    balances.values.push_back(std::move(balance));
}

void CurrencyBalanceProvider::Write(AnalyticsEvent& event)
{
    std::scoped_lock alone(lock);
    BetterPrefs::SetObject(CurrencyBalance, balances);
    BetterPrefs::Save();
    for (size_t i = 0; i < balances.keys.size(); ++i) event.Add("CurrencyBalance_" + balances.keys[i], balances.values[i]);
}

}
