#include "services/backend/GameStateInfo.h"

#include <algorithm>

namespace ThornwakeIsland
{

const SaveGameInfo* GameStateInfo::Find(const std::string& key) const
{
    auto found = std::ranges::find(infoKeys, key);
    if (found == infoKeys.end() || infoKeys.size() != infoValues.size()) return nullptr;
    return &infoValues[size_t(found - infoKeys.begin())];
}

void GameStateInfo::Forget(const std::string& key)
{
    const SaveGameInfo* known = Find(key);
    if (!known) return;
    const auto place = known - infoValues.data();
    infoKeys.erase(infoKeys.begin() + place);
    infoValues.erase(infoValues.begin() + place);
}

void GameStateInfo::Put(SaveGameInfo info)
{
    if (const SaveGameInfo* known = Find(info.keyId))
    {
        infoValues[size_t(known - infoValues.data())] = std::move(info);
        return;
    }
    if (infoKeys.size() != infoValues.size()) // one of the lists was lost
    {
        infoKeys.clear();
        infoValues.clear();
    }
    infoKeys.push_back(info.keyId);
    infoValues.push_back(std::move(info));
}

}
