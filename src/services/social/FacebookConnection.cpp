#include "services/social/FacebookConnection.h"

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

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* IsFbConnected = "is_fb_connected";

void FacebookConnection::OnCreate()
{
    shouldBeConnected = Preferences::GetInt(IsFbConnected) > 0;
    Logic::FriendsNetwork::OnLogin.Add(this, &FacebookConnection::Connect);
    Logic::FriendsNetwork::OnInvite.Add(this, &FacebookConnection::InviteFriends);
    OnUpdate.Add(this, [this] { Logic::FriendsNetwork::IsLoggedIn = IsLoggedIn(); });
}

void FacebookConnection::Init()
{
    if (!isEnabled) return OnFacebookLogin.Raise();
    if (Outside::Social->IsStarted()) return OnStarted();
    Outside::Social->Start({this, &FacebookConnection::OnStarted});
}

// Or it can't be started: whoever waits for a login has to know.
void FacebookConnection::OnStarted()
{
    if (Outside::Social->IsStarted()) Outside::Social->ReportActivation();
    if (IsConnected() && shouldBeConnected)
        EnsureFBLogin();
    else
        OnFacebookLogin.Raise();
    OnUpdate.Raise();
}

void FacebookConnection::OnPause(bool isPaused)
{
    if (!isPaused) Init();
}

bool FacebookConnection::IsConnected() const
{
    return isEnabled && Outside::Social->IsStarted();
}

bool FacebookConnection::IsLoggedIn() const
{
    return IsConnected() && Outside::Social->IsLoggedIn();
}

// ---- Logging in ----

static bool IsExpired()
{
    return Outside::Social->Token().Expires < Clocks::LocalNow();
}

void FacebookConnection::Connect()
{
    if (!IsConnected()) return;
    if (!IsLoggedIn())
        Login();
    else if (IsExpired())
        Outside::Social->Refresh({this, &FacebookConnection::OnRefresh});
}

void FacebookConnection::Login()
{
    Outside::Social->Login({this, &FacebookConnection::OnLogin});
}

void FacebookConnection::EnsureFBLogin()
{
    IsLoggedIn() && !IsExpired() ? Welcome() : Connect();
}

void FacebookConnection::OnLogin()
{
    if (IsLoggedIn()) return Welcome();
    SetShouldBeConnected(false);
    OnFacebookLogin.Raise();
    OnUpdate.Raise();
}

void FacebookConnection::OnRefresh()
{
    if (IsLoggedIn())
        Welcome();
    else if (shouldBeConnected)
        Login();
}

void FacebookConnection::Welcome()
{
    SetShouldBeConnected(true);
    SocialManager::Instance()->me.facebookId = Outside::Social->Token().User;
    AnalyticsManager::FacebookId.Set(Outside::Social->Token().User);
    SocialManager::Instance()->SaveProgress();
    OnFacebookLogin.Raise();
    Outside::Social->Friends({this, &FacebookConnection::OnFriends});
    OnUpdate.Raise();
}

void FacebookConnection::Logout()
{
    if (!IsConnected()) return;
    SetShouldBeConnected(false);
    SocialManager::Instance()->me.facebookId.clear(); // what still waits to be saved isn't theirs any more
    Outside::Social->Logout();
    OnFacebookLogout.Raise();
    OnUpdate.Raise();
}

void FacebookConnection::SetShouldBeConnected(bool should)
{
    shouldBeConnected = should;
    Preferences::Set(IsFbConnected, int(should));
    Preferences::Save();
}

// ---- Friends ----

void FacebookConnection::InviteFriends()
{
    constexpr int AddMe = 41400;
    Outside::Social->Invite(Localization::Get(AddMe));
}

void FacebookConnection::OnFriends(const Result<std::string>& answer)
{
    if (!answer) return Log::Warn("friends aren't known: " + answer.Error);
    Data::Json list = Data::Json::Read(*answer)["data"];
    if (!list.IsList()) return;
    SocialManager& manager = *SocialManager::Instance();
    for (FriendConnection* person : manager.GetFriends(ConnectionType::FACEBOOK)) person->isThere = false;
    for (const Data::Json& entry : list.Items())
    {
        std::string id = entry["id"].AsText();
        if (id.empty()) continue;
        FriendConnection* person = manager.GetFriend(ConnectionType::FACEBOOK, id);
        if (!person) person = &manager.AddFriend(ConnectionType::FACEBOOK, id);
        person->isThere = true;
        person->name = entry["name"].AsText();
        person->face = Faces::Of(id, entry["face"].AsText());
        const Data::Json& picture = entry["picture"]["data"];
        bool isChosen = !picture["is_silhouette"].AsBool(true); // who never chose one has a grey one
        person->imageUrl = isChosen ? picture["url"].AsText() : "";
    }
    manager.LoadProgress();
}

}
