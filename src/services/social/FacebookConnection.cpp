#include "services/social/FacebookConnection.h"

#include "engine/core/Log.h"
#include "engine/device/Clocks.h"
#include "engine/device/Preferences.h"
#include "services/outside/Outside.h"
#include "services/social/SocialManager.h"

#include <nlohmann/json.hpp>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* IsFbConnected = "is_fb_connected";

void FacebookConnection::OnCreate()
{
    shouldBeConnected = Preferences::GetInt(IsFbConnected) > 0;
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
    SocialManager::Instance()->facebookId = Outside::Social->Token().User;
    SocialManager::Instance()->SaveProgress();
    OnFacebookLogin.Raise();
    Outside::Social->Friends({this, &FacebookConnection::OnFriends});
    OnUpdate.Raise();
}

void FacebookConnection::Logout()
{
    if (!IsConnected()) return;
    SetShouldBeConnected(false);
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
    Outside::Social->Invite("Add me for bees!");
}

using Json = nlohmann::json;

// What stands there under this name, or nothing.
static Json Member(const Json& entry, const char* name)
{
    auto found = entry.is_object() ? entry.find(name) : entry.end();
    return found == entry.end() ? Json() : *found;
}

static std::string Text(const Json& entry, const char* name)
{
    Json text = Member(entry, name);
    return text.is_string() ? text.get<std::string>() : "";
}

// Who never chose a picture has a grey one, which tells nothing.
static std::string ImageUrl(const Json& entry)
{
    Json picture = Member(Member(entry, "picture"), "data");
    return Member(picture, "is_silhouette") == false ? Text(picture, "url") : "";
}

void FacebookConnection::OnFriends(const Result<std::string>& answer)
{
    if (!answer) return Log::Warn("friends aren't known: " + answer.Error);
    Json list = Member(Json::parse(*answer, nullptr, false), "data");
    if (!list.is_array() || list.empty()) return;
    for (const Json& entry : list)
    {
        std::string id = Text(entry, "id");
        if (id.empty()) continue;
        SocialManager& manager = *SocialManager::Instance();
        FriendConnection* person = manager.GetFriend(ConnectionType::FACEBOOK, id);
        if (!person) person = &manager.AddFriend(ConnectionType::FACEBOOK, id);
        person->name = Text(entry, "name");
        person->imageUrl = ImageUrl(entry);
    }
    SocialManager::Instance()->LoadProgress();
}

}
