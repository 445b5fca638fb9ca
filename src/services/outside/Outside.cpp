#include "services/outside/FriendsServer.h"
#include "services/outside/Quiet.h"

namespace ThornwakeIsland
{

static NoBackend noBackend;
static NoSocialNetwork noSocialNetwork;
static FriendsServer friendsServer;
static NoEvents noEvents;
static NoAds noAds;
static NoBanners noBanners;
static NothingToAsk nothingToAsk;
static NoReminders noReminders;

PlayerBackend* Outside::Backend = &noBackend;
SocialNetwork* Outside::Social = &noSocialNetwork;
FriendsApi* Outside::Friends = &friendsServer;
EventSink* Outside::Events = &noEvents;
AdNetwork* Outside::Ads = &noAds;
BannerNetwork* Outside::Banners = &noBanners;
ConsentService* Outside::Consent = &nothingToAsk;
Reminders* Outside::Reminders = &noReminders;

void Outside::Reset()
{
    Backend = &noBackend;
    Social = &noSocialNetwork;
    Friends = &friendsServer;
    Events = &noEvents;
    Ads = &noAds;
    Banners = &noBanners;
    Consent = &nothingToAsk;
    Reminders = &noReminders;
}

}
