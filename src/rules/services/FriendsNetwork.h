#pragma once

#include "engine/core/Event.h"

// The network where the player has friends, as far as rules speak of it. The connection to it keeps this right, and listens.
namespace ThornwakeIsland::Logic::FriendsNetwork
{

inline bool IsLoggedIn = false;
inline Engine::Event<> OnLogin;  // the player is asked to log in there
inline Engine::Event<> OnInvite; // … or to invite others

}
