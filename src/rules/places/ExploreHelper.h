#pragma once

#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland::Data
{
class Explore;
class FriendExplore;
class Want;
}

// Friends' islands. They are made while playing, one for each friend, and can be explored like any site. Wants of their own tell
// three chains of stories there; each goes on at the next friend's.
namespace ThornwakeIsland::Logic::ExploreHelper
{

// The id of somebody's island; empty when that is no id that a network gives.
std::string GenerateId(int connection, std::string_view connectionId);

// Makes an island with such an id, and opens it.
Data::FriendExplore* GenerateFriendExplore(const std::string& id);

// Its wants are the content's, and made anew for each game. An island that has them gets no second ones.
void RegisterFriendExploreWants(const Data::Explore* island);
void UnregisterFriendExploreWants(const Data::Explore* island);
std::vector<Data::Want*> GetFriendExploreWants(const Data::Explore* island); // those that there are, chain after chain

// An island that was there already. One from before its wants had a version begins its chains anew.
void UpdateFriendExplore(Data::Explore* island);

// Takes an island out of the game, with its wants.
void RemoveFriendExplore(Data::FriendExplore* island);

// Puts a new island in the place of an old one, as far explored as that was.
void ReplaceFriendExplore(Data::FriendExplore* before, Data::FriendExplore* now);

}
