#include "services/backend/CloudGame.h"

#include "content/records/game/CookBookVersion.h"
#include "content/records/places/Explore.h"
#include "engine/core/Log.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"
#include "services/outside/PlayerBackend.h"

#include <algorithm>
#include <limits>

namespace ThornwakeIsland
{

using Data::Installation;

GameSummary GameSummary::Of(const Data::GameData& game)
{
    std::vector<const Data::Explore*> sites = Installation::OpenedSites(game);
    GameSummary summary{.Id = game.UID.Value(), .Progress = int(sites.size()), .Landmark = {}, .Past = GamePast::Of(game)};
    std::erase_if(sites, [](const Data::Explore* site) { return Is<Data::HuntExplore>(site); }); // they have no picture
    auto newest = std::ranges::max_element(sites, {}, [](const Data::Explore* site) { return site->CreationTime; });
    for (const auto& [id, object] : game.Objects) // objects don't know their ids before the game is installed
        if (newest != sites.end() && object == *newest) summary.Landmark = id.Value();
    return summary;
}

static std::optional<CloudGame> Describe(std::string bytes, std::string text, const Data::CookBookVersion* shipped)
{
    Engine::RecordScope scope;
    CloudGame described;
    described.IsTooNew = shipped && SaveLoad::IsTooNew(bytes, *shipped);
    std::string fault;
    if (const Data::GameData* game = SaveLoad::ReadGame(bytes, fault))
        static_cast<GameSummary&>(described) = GameSummary::Of(*game);
    else if (described.IsTooNew)
        described.Progress = std::numeric_limits<int>::max(); // it is further, and no more is known of it
    else
        return {};
    described.Bytes = std::move(bytes);
    described.Mark = DataUpdate::MarkOf(text);
    described.Text = std::move(text);
    return described;
}

std::optional<CloudGame> CloudGame::Pack(std::string bytes)
{
    std::string text = SaveLoad::Encode(bytes);
    return Describe(std::move(bytes), std::move(text), nullptr);
}

std::optional<CloudGame> CloudGame::Unpack(std::string text, const Data::CookBookVersion* shipped)
{
    try
    {
        std::string bytes = SaveLoad::Decode(text);
        return Describe(std::move(bytes), std::move(text), shipped);
    }
    catch (const std::exception& damage)
    {
        Engine::Log::Warn(std::string("a game in the cloud can't be read: ") + damage.what());
        return {};
    }
}

}
