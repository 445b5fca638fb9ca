#pragma once

#include "engine/core/Node.h"
#include "services/social/BaseConnection.h"
#include "services/social/FriendConnection.h"
#include "services/social/MyConnections.h"

#include <memory>
#include <optional>
#include <vector>

namespace ThornwakeIsland
{
namespace Data
{
class Base;
}

// Holds the game's connections for the whole run of the program, and the player's friends with their pictures. What friends
// have discovered is exchanged through Outside::Friends.
class SocialManager : public Engine::Component
{
public:
    static inline Engine::Ref<SocialManager> instance;

    // Starts the connections, in the order in which they stand on its node; before there is one, as soon as there is.
    static void Init();

    // The first connection of this class, or null.
    template<class T> static T* GetConnection() { return instance ? instance->Object->Get<T>() : nullptr; }

    // ---- Friends. They are only ever added ----
    MyConnections me;

    // Whether a network has told in this run who the friends are and where they have been. Before that,
    // a friend who is missing may only be late.
    bool AreFriendsKnown() const { return areFriendsKnown; }

    static std::vector<FriendConnection*> GetFriends(std::optional<ConnectionType> type = {}); // of all networks, or of this one
    FriendConnection* GetFriend(ConnectionType connection, std::string_view id) const;         // or null
    FriendConnection& AddFriend(ConnectionType connection, std::string id);

    // Brings the picture: from the cache, or from the network. onImageLoad tells when it is there.
    void LoadImage(FriendConnection& person);

    void SaveProgress(); // tells friends where this player has been; also done when a place opens
    void LoadProgress(); // asks where they have been

    Engine::Event<> onFriendsUpdate; // the places that friends have found are known
    Engine::Event<FriendConnection&> onImageLoad;

    void OnCreate() override;
    void OnStart() override;

private:
    void OnChanged(Data::Base* object);
    Engine::Routine SaveNow();
    Engine::Routine LoadNow();

    static inline bool isAwaited = false; // Init was called before there was a manager

    std::vector<std::unique_ptr<FriendConnection>> friends;
    bool areFriendsKnown = false;
    bool hasNews = false;          // the player has found places that friends don't know of yet
    std::vector<std::string> told; // the places that friends were told of
    Engine::RoutineHandle coSave, coLoad;
};

}
