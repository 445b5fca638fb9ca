#include "services/social/SocialManager.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Scenes.h"
#include "rules/helpers/LockExtension.h"
#include "services/outside/Outside.h"
#include "services/social/Avatars.h"
#include "services/social/Faces.h"
#include "ui/game/Game.h"

#include <algorithm>
#include <utility>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

void SocialManager::OnCreate()
{
    instance = this;
    Scenes::Keep(*Object);
    Collection::OnChanged.Add(this, &SocialManager::OnChanged);
}

void SocialManager::OnStart()
{
    if (isAwaited) Init();
}

void SocialManager::Init()
{
    isAwaited = !instance;
    if (isAwaited) return;
    for (auto* connection : instance->Object->AllBelow<BaseConnection>())
        Log::Guard("beginning of ", connection, [&] { connection->Init(); });
}

// ---- Friends ----

std::vector<FriendConnection*> SocialManager::GetFriends(std::optional<ConnectionType> type)
{
    std::vector<FriendConnection*> found;
    if (!instance) return found;
    for (auto& person : instance->friends)
        if (!type || person->connection == *type) found.push_back(person.get());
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
    friends.back()->face = Faces::Of(id);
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

// The ids of the places that the player has found.
static std::vector<std::string> Found()
{
    std::vector<std::string> places;
    for (const Data::Explore* place : Collection::GetGroup<Data::Explore>("explore"))
        if (place->Generated.IsAbsent() && !Logic::LockExtension::IsSealed(place)) places.push_back(place->Id.Value());
    return places;
}

void SocialManager::OnChanged(Data::Base* object)
{
    const auto* place = As<Data::Explore>(object);
    bool isNew =
        place && place->Generated.IsAbsent() && !Logic::LockExtension::IsSealed(place) && !std::ranges::count(told, place->Id.View());
    if (isNew && !me.socialId.empty()) SaveProgress();
}

void SocialManager::SaveProgress()
{
    hasNews = true;
    if (!coSave.IsRunning()) Run(coSave, SaveNow());
}

Routine SocialManager::SaveNow()
{
    do {
        co_await Until([] { return Game::IsReady() && !Game::IsSaving(); });
        hasNews = false;
        told = Found();
        if (told.empty()) co_return;
        FriendsApi::RequestData request{"SAVE", {}};
        for (auto [network, id] : {std::pair(ConnectionType::SOCIAL, &me.socialId),
                                   {ConnectionType::GAME_SERVICES, &me.gameServicesId},
                                   {ConnectionType::PLATFORM_GAMES, &me.platformGamesId},
                                   {ConnectionType::MAKERS, &me.makersId}})
            if (!id->empty()) request.players.push_back({network, *id, told});
        Awaited<FriendsApi::ResponseData> saved;
        Outside::Friends->Ask(request, saved);
        co_await Ended(saved);
        if (!*saved) Log::Warn("friends aren't told where the player is: " + (*saved).Error);
    } while (hasNews);
}

void SocialManager::LoadProgress()
{
    if (!coLoad.IsRunning()) Run(coLoad, LoadNow());
}

Routine SocialManager::LoadNow()
{
    FriendsApi::RequestData request{"LOAD", {}};
    for (const FriendConnection* person : GetFriends(ConnectionType::SOCIAL))
        if (person->isThere) request.players.push_back({person->connection, person->connectionId, {}});
    if (!request.players.empty())
    {
        Awaited<FriendsApi::ResponseData> loaded;
        Outside::Friends->Ask(request, loaded);
        co_await Ended(loaded);
        if (!*loaded) co_return Log::Warn("where friends have been isn't known: " + (*loaded).Error);
        if ((*loaded)->error == 0)
            for (const FriendsApi::PlayerData& player : (*loaded)->players)
                if (FriendConnection* person = GetFriend(player.connection, player.connectionId)) person->locations = player.locations;
    }
    areFriendsKnown = true;
    onFriendsUpdate.Raise();
}

}
