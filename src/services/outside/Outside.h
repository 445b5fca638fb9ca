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

// The services outside the game. The program puts them here before its first scene, and a test what it likes. They are never
// null: where nobody was put, somebody stands who does nothing (see Quiet.h).
//
// Whoever is asked answers on the main thread, in the input step of a later frame, never inside the call.
struct Outside
{
    static PlayerBackend* Backend;
    static SocialNetwork* Social;
    static FriendsApi* Friends; // a server, where nobody else was put
    static EventSink* Events;
    static AdNetwork* Ads;
    static BannerNetwork* Banners;
    static ConsentService* Consent;
    static ThornwakeIsland::Reminders* Reminders;

    static void Reset(); // nobody is there
};

}
