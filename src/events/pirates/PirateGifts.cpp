#include "events/pirates/PirateGifts.h"

#include "events/pirates/PirateManager.h"

namespace ThornwakeIsland
{

using Data::Json;

static GiftOutcome Captain(const Json& parameters, const CatalogItem&)
{
    CaptainPartData captain;
    if (!parameters["captain"].Into(captain)) return GiftOutcome::Given;
    return PirateManager::instance && PirateManager::instance->ForceCaptainData(captain) ? GiftOutcome::Given : GiftOutcome::Kept;
}

static GiftOutcome Flag(const Json& parameters, const CatalogItem&)
{
    std::string flag = parameters["flagId"].AsText();
    if (flag.empty()) return GiftOutcome::Given;
    return PirateManager::instance && PirateManager::instance->ForceFlagReward(flag) ? GiftOutcome::Given : GiftOutcome::Kept;
}

std::span<const GiftCommand> PirateGifts()
{
    static constexpr GiftCommand Commands[] = {{"pirates", &Captain, true}, {"flag", &Flag, true}};
    return Commands;
}

}
