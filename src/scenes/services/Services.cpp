#include "scenes/services/Services.h"

#include "engine/core/Scenes.h"
#include "services/ads/AdsManager.h"
#include "services/ads/MaxSDKInitializer.h"
#include "services/ads/QuenvaleAds.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/analytics/quenvale/AnalyticsManager.h"
#include "services/analytics/quenvale/LevelAnalyticsProvider.h"
#include "services/backend/PlayfabConnection.h"
#include "services/outside/Outside.h"
#include "services/social/FacebookConnection.h"
#include "services/social/GamecenterConnection.h"
#include "services/social/SocialManager.h"
#include "services/start/ByteBrewInitializer.h"
#include "services/start/FacebookInitializer.h"
#include "services/start/FirebaseInitializer.h"
#include "services/start/QuenvaleInitializer.h"
#include "services/start/UsercentricsInitializer.h"
#include "shop/store/BillingManager.h"

namespace ThornwakeIsland
{

using namespace Engine;

void AddServices(Scene& scene)
{
    if (SocialManager::Instance()) return; // from an earlier time that this scene was loaded
    Node& connections = scene.Add("connections");
    connections.Add<SocialManager>();
    connections.Add<PlayfabConnection>().isEnabled = Outside::Backend->IsThere(); // first: the others tell it who plays
    connections.Add<FacebookConnection>().isEnabled = Outside::Social->IsThere();
    connections.Add<GamecenterConnection>();
    connections.Add<BillingManager>();

    Node& start = scene.Add("services");
    start.Add<QuenvaleInitializer>();
    start.Add<UsercentricsInitializer>();
    start.Add<ByteBrewInitializer>().OnInitialized.Add(&AnalyticsManager::Init); // later steps may fail, and that is told
    start.Add<FirebaseInitializer>();
    start.Add<FacebookInitializer>();
    start.Add<MaxSDKInitializer>();
    QuenvaleAds& ads = start.Add<QuenvaleAds>();
    ads.RewardedAdUnit = "rewarded";
    ads.InterstitialAdUnit = "interstitial";
    start.Add<AdsManager>();
    start.Add<Quenvale::AnalyticsManager>();
    start.Add<Quenvale::LevelAnalyticsProvider>(); // the gardens have levels
}

}
