#include "services/social/SocialConnection.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/device/Clocks.h"
#include "engine/device/Preferences.h"
#include "rules/services/FriendsNetwork.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/outside/Outside.h"
#include "services/social/Faces.h"
#include "services/social/SocialManager.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* WantsConnection = "is_fb_connected";

void SocialConnection::OnCreate()
{
    Logic::FriendsNetwork::OnLogin.Add(this, &SocialConnection::Connect);
    Logic::FriendsNetwork::OnInvite.Add(this, &SocialConnection::InviteFriends);
    OnUpdate.Add(this, [this] { Logic::FriendsNetwork::IsLoggedIn = IsLoggedIn(); });
}

void SocialConnection::Init()
{
    isBegun = true;
    shouldBeConnected = Preferences::GetInt(WantsConnection) > 0;
    if (!isEnabled) return OnSocialLogin.Raise();
    if (Outside::Social->IsStarted()) return OnStarted();
    Outside::Social->Start({this, &SocialConnection::OnStarted});
}

// Also called when the network couldn't be started: whoever waits for a login has to know.
void SocialConnection::OnStarted()
{
    if (Outside::Social->IsStarted()) Outside::Social->ReportActivation();
    if (IsConnected() && shouldBeConnected)
        EnsureLogin();
    else
        OnSocialLogin.Raise();
    OnUpdate.Raise();
}

void SocialConnection::OnPause(bool isPaused)
{
    if (!isPaused && isBegun) Init(); // before Init, the start of the game still waits for other services
}

bool SocialConnection::IsConnected() const
{
    return isEnabled && Outside::Social->IsStarted();
}

bool SocialConnection::IsLoggedIn() const
{
    return IsConnected() && Outside::Social->IsLoggedIn();
}

// ---- Logging in ----

static bool IsExpired()
{
    return Outside::Social->Token().Expires < Clocks::LocalNow();
}

void SocialConnection::Connect()
{
    if (!IsConnected()) return;
    if (!IsLoggedIn())
        Login();
    else if (IsExpired())
        Outside::Social->Refresh({this, &SocialConnection::OnRefresh});
}

void SocialConnection::Login()
{
    Outside::Social->Login({this, &SocialConnection::OnLogin});
}

void SocialConnection::EnsureLogin()
{
    IsLoggedIn() && !IsExpired() ? Welcome() : Connect();
}

void SocialConnection::OnLogin()
{
    if (IsLoggedIn()) return Welcome();
    SetShouldBeConnected(false);
    OnSocialLogin.Raise();
    OnUpdate.Raise();
}

void SocialConnection::OnRefresh()
{
    if (IsLoggedIn())
        Welcome();
    else if (shouldBeConnected)
        Login();
}

void SocialConnection::Welcome()
{
    SetShouldBeConnected(true);
    SocialManager::instance->me.socialId = Outside::Social->Token().User;
    AnalyticsManager::SocialId.Set(Outside::Social->Token().User);
    SocialManager::instance->SaveProgress();
    OnSocialLogin.Raise();
    Outside::Social->Friends({this, &SocialConnection::OnFriends});
    OnUpdate.Raise();
}

void SocialConnection::Logout()
{
    if (!IsConnected()) return;
    SetShouldBeConnected(false);
    SocialManager::instance->me.socialId.clear(); // so that places which are still to be sent go to nobody
    Outside::Social->Logout();
    OnSocialLogout.Raise();
    OnUpdate.Raise();
}

void SocialConnection::SetShouldBeConnected(bool should)
{
    shouldBeConnected = should;
    Preferences::Set(WantsConnection, int(should));
    Preferences::Save();
}

// ---- Friends ----

void SocialConnection::InviteFriends()
{
    constexpr int AddMe = 41400;
    Outside::Social->Invite(Localization::Get(AddMe));
}

void SocialConnection::OnFriends(const Result<std::string>& answer)
{
    if (!answer) return Log::Warn("friends aren't known: " + answer.Error);
    Data::Json list = Data::Json::Read(*answer)["data"];
    if (!list.IsList()) return;
    SocialManager& manager = *SocialManager::instance;
    for (FriendConnection* person : manager.GetFriends(ConnectionType::SOCIAL)) person->isThere = false;
    for (const Data::Json& entry : list.Items())
    {
        std::string id = entry["id"].AsText();
        if (id.empty()) continue;
        FriendConnection* person = manager.GetFriend(ConnectionType::SOCIAL, id);
        if (!person) person = &manager.AddFriend(ConnectionType::SOCIAL, id);
        person->isThere = true;
        person->name = entry["name"].AsText();
        person->face = Faces::Of(id, entry["face"].AsText());
        const Data::Json& picture = entry["picture"]["data"];
        bool isChosen = !picture["is_silhouette"].AsBool(true); // players who never chose a picture have a grey one
        if (!picture["is_silhouette"].IsNone()) Log::Info(fmt::format("{}'s picture is a silhouette: {}", id, !isChosen));
        person->imageUrl = isChosen ? picture["url"].AsText() : "";
    }
    OnUpdate.Raise();
    manager.LoadProgress();
}

}
