#pragma once

#include "engine/core/Ref.h"
#include "services/social/FriendConnection.h"

#include <string>

namespace ThornwakeIsland
{
namespace Data
{
class Explore;
class FriendExplore;
}

// The islands of friends, near the last places that those have found. Without a network nobody has one.
class FriendIslands : public Engine::Trackable
{
public:
    void Load(); // a game is there
    void Unload();

    // Gives it a place on the map. It stays where it is as long as that is right.
    void Settle(Data::FriendExplore* island);

    static FriendConnection* OwnerOf(const Data::Explore* island); // null while the network doesn't tell

    // Whether the player may see it: it lies at a place that they know, too.
    static bool IsInSight(const Data::Explore* island);

private:
    void OnFriendsUpdate();
};

}
