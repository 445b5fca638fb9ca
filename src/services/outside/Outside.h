#pragma once

#include "services/outside/AdNetwork.h"
#include "services/outside/BannerNetwork.h"
#include "services/outside/ConsentService.h"
#include "services/outside/EventSink.h"
#include "services/outside/FriendsApi.h"
#include "services/outside/PlayerBackend.h"
#include "services/outside/Reminders.h"
#include "services/outside/SocialNetwork.h"

namespace ThornwakeIsland
{

// The services outside the game. The program sets them before its first scene, and tests set their own. They are never null: a service that
// wasn't set is one that does nothing (see Quiet.h).
//
// Services answer on the main thread, in the input step of a later frame, never inside the call.
struct Outside
{
    static PlayerBackend* Backend;
    static SocialNetwork* Social;
    static FriendsApi* Friends; // the game's own server, if nothing else was set
    static EventSink* Events;
    static AdNetwork* Ads;
    static BannerNetwork* Banners;
    static ConsentService* Consent;
    static ThornwakeIsland::Reminders* Reminders;

    static void Reset(); // to what stands there before anything is set
};

}
