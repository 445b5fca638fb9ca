#pragma once

#include "engine/core/Ref.h"
#include "services/social/FriendConnection.h"

#include <string>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland
{
namespace Data
{
class Explore;
class FriendExplore;
}

// The islands of friends, near the last places that those have found. Of a friend who has left, an island goes that nobody was ever
// at; one that was begun stays as long as nobody else needs its place, and has one again when the friend is back.
class FriendIslands : public Engine::Trackable
{
public:
    void Load(); // a game is there
    void Unload();

    // Gives them places on the map. They stay where they are as long as that is right.
    void Settle();

    static FriendConnection* OwnerOf(const Data::Explore* island); // null when they left, and while the network doesn't tell
    static Engine::Sprite* FaceOf(const Data::Explore* island);    // null when they have a picture of their own, too

    // Whether the player may see it: it lies at a place that they know, too.
    static bool IsInSight(const Data::Explore* island);

private:
    void OnFriendsUpdate();
    void Settle(Data::FriendExplore* island);
};

}
