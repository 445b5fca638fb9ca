#pragma once

#include "engine/core/Event.h"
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

// Gives each friend an island on the map, near the place that they found last. When a friend has left, their island goes if the player was
// never there. Else it stays until another friend needs its place, and gets a new one when its friend is back.
class FriendIslands : public Engine::Trackable
{
public:
    void Load(); // a game was loaded
    void Unload();

    // Gives the islands their places. One that still lies near its friend's last place stays there.
    void Settle();
    static inline Engine::Event<> OnSettled;

    static FriendConnection* OwnerOf(const Data::Explore* island); // null when the friend has left, or isn't known yet
    static Engine::Sprite* FaceOf(const Data::Explore* island);    // for friends without a picture; else null

    // Whether the map shows it: the player knows the place that it lies near.
    static bool IsInSight(const Data::Explore* island);
    static bool IsInSight(const FriendConnection& owner);

private:
    void OnFriendsUpdate();
    void Settle(Data::FriendExplore* island);
};

}
