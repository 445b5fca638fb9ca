/*
 * Sets up the components that deal with services outside the game, on two nodes: one for the
 * lasting connections, and one for the steps of the start. The order in which they are added
 * matters, as the notes beside them tell. Outside::Backend and Outside::Social must point at
 * something before this runs, since both are asked whether they are there.
 */
#include "scenes/services/Services.h"

#include "engine/core/Scenes.h"
#include "services/ads/AdNetworkInitializer.h"
#include "services/ads/AdsInitializer.h"
#include "services/ads/AdsManager.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/analytics/common/EventSender.h"
#include "services/analytics/common/LevelAnalyticsProvider.h"
#include "services/backend/BackendConnection.h"
#include "services/backend/TouchCounter.h"
#include "services/outside/Outside.h"
#include "services/social/GameServicesConnection.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"
#include "services/start/ConsentInitializer.h"
#include "services/start/EventsInitializer.h"
#include "services/start/ReportsInitializer.h"
#include "services/start/ServicesInitializer.h"
#include "services/start/SocialInitializer.h"
#include "shop/store/BillingManager.h"

namespace ThornwakeIsland
{

using namespace Engine;

void AddServices(Scene& scene)
{
    // One instance answers for the whole set, because SocialManager is added together with all the
    // rest. Without this test a second load would add everything twice.
    if (SocialManager::instance) return; // from an earlier time that this scene was loaded
    Node& connections = scene.Add("connections");
    connections.Add<SocialManager>();
    connections.Add<BackendConnection>().isEnabled = Outside::Backend->IsThere(); // first: the others tell it who the player is
    connections.Add<SocialConnection>().isEnabled = Outside::Social->IsThere();
    connections.Add<GameServicesConnection>();
    connections.Add<BillingManager>();
    connections.Add<TouchCounter>();

    Node& start = scene.Add("services");
    start.Add<ServicesInitializer>();
    start.Add<ConsentInitializer>();
    start.Add<EventsInitializer>().OnInitialized.Add(&AnalyticsManager::Init); // later steps may fail, and analytics is told of it
    start.Add<ReportsInitializer>();
    start.Add<SocialInitializer>();
    start.Add<AdNetworkInitializer>();
    AdsInitializer& ads = start.Add<AdsInitializer>();
    ads.RewardedAdUnit = "rewarded";
    ads.InterstitialAdUnit = "interstitial";
    start.Add<AdsManager>();
    start.Add<EventSender>();
    start.Add<LevelAnalyticsProvider>(); // the gardens have levels
}

}
