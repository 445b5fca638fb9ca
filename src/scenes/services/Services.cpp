#include "scenes/services/Services.h"

#include "engine/core/Scenes.h"
#include "services/ads/QuenvaleRewardedAds.h"
#include "services/backend/PlayfabConnection.h"
#include "services/outside/Outside.h"
#include "services/social/FacebookConnection.h"
#include "services/social/GamecenterConnection.h"
#include "services/social/SocialManager.h"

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

    scene.Add("ads").Add<QuenvaleRewardedAds>().unit = "rewarded";
}

}
