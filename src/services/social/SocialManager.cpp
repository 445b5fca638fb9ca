#include "services/social/SocialManager.h"

#include "content/reading/Json.h"
#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "engine/device/Web.h"
#include "rules/helpers/LockExtension.h"
#include "rules/settings/Addresses.h"
#include "services/social/Avatars.h"
#include "services/social/FriendsApi.h"
#include "shell/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

void SocialManager::OnCreate()
{
    instance = this;
    Scenes::Keep(*Object);
}

void SocialManager::Init()
{
    if (!instance) return;
    for (auto* connection : instance->Object->AllBelow<BaseConnection>())
        Log::Guard("beginning of ", connection, [&] { connection->Init(); });
}

// ---- Friends ----

std::vector<FriendConnection*> SocialManager::GetFriends(ConnectionType type)
{
    std::vector<FriendConnection*> found;
    if (!instance) return found;
    for (auto& person : instance->friends)
        if (person->connection == type) found.push_back(person.get());
    return found;
}

FriendConnection* SocialManager::GetFriend(ConnectionType connection, std::string_view id) const
{
    auto isMeant = [&](auto& person) { return person->connection == connection && person->connectionId == id; };
    auto found = std::ranges::find_if(friends, isMeant);
    return found == friends.end() ? nullptr : found->get();
}

FriendConnection& SocialManager::AddFriend(ConnectionType connection, std::string id)
{
    friends.push_back(std::make_unique<FriendConnection>());
    friends.back()->connection = connection;
    friends.back()->connectionId = std::move(id);
    return *friends.back();
}

void SocialManager::LoadImage(FriendConnection& person)
{
    person.image = nullptr;
    auto show = [this, &person](std::shared_ptr<PixelTexture> picture)
    {
        person.image = std::move(picture);
        onImageLoad.Raise(person);
    };
    Avatars::Load(person.connectionId, person.imageUrl, {this, show});
}

// ---- Where everybody has been ----

static WebCall Ask(const FriendsApi::RequestData& request)
{
    return Web::Post(Addresses::Friends, {{"data", Data::Json::Of(request).Write()}});
}

void SocialManager::SaveProgress()
{
    if (!coSave.IsRunning()) Run(coSave, SaveNow());
}

Routine SocialManager::SaveNow()
{
    co_await Until([] { return Game::IsReady() && !Game::IsSaving(); });
    FriendsApi::PlayerData player{ConnectionType::FACEBOOK, facebookId, {}};
    for (const Data::Explore* place : Collection::GetGroup<Data::Explore>("explore"))
        if (place->Generated.IsAbsent() && !Logic::LockExtension::IsSealed(place)) player.locations.push_back(place->Id.Value());
    if (!player.locations.empty()) co_await Ended(Ask({"SAVE", {player}}));
}

void SocialManager::LoadProgress()
{
    if (!coLoad.IsRunning()) Run(coLoad, LoadNow());
}

Routine SocialManager::LoadNow()
{
    std::vector<FriendsApi::PlayerData> players;
    for (const FriendConnection* person : GetFriends(ConnectionType::FACEBOOK))
        players.push_back({person->connection, person->connectionId, {}});
    if (players.empty()) co_return;

    WebCall call = Ask({"LOAD", players});
    co_await Ended(call);
    FriendsApi::ResponseData response;
    if (!call.Answer().IsGood() || !Data::Json::Read(call.Answer().Bytes).Into(response))
        co_return Log::Warn("where friends have been isn't known");
    if (response.error == 0)
        for (FriendsApi::PlayerData& player : response.players)
            if (FriendConnection* person = GetFriend(player.connection, player.connectionId))
                person->locations = std::move(player.locations);
    onFriendsUpdate.Raise();
}

}
