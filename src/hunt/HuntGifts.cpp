#include "hunt/HuntGifts.h"

#include "hunt/HuntManager.h"

namespace ThornwakeIsland
{

using Data::Json;

static GiftOutcome Hunt(const Json& parameters, const CatalogItem&)
{
    if (!HuntManager::GetState().Data) return GiftOutcome::Ends;
    if (std::optional<int> level = GiftCommand::WholeOf(parameters["level"])) HuntManager::SetLevel(*level);
    const Json& monster = parameters["monster"];
    if (std::optional<int> amount = GiftCommand::WholeOf(monster["amount"])) HuntManager::AddMonsterKills(monster["id"].AsText(), *amount);
    return GiftOutcome::Given;
}

std::span<const GiftCommand> HuntGifts()
{
    static constexpr GiftCommand Commands[] = {{"hunt", &Hunt, true}};
    return Commands;
}

}
