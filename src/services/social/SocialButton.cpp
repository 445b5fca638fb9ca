#include "services/social/SocialButton.h"

#include "content/language/Localization.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "engine/letters/Marks.h"
#include "services/social/FriendIslands.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"

namespace ThornwakeIsland
{

// Null where there is no network.
static SocialConnection* Connection()
{
    auto* connection = SocialManager::GetConnection<SocialConnection>();
    return connection && connection->isEnabled ? connection : nullptr;
}

void SocialButton::OnCreate()
{
    button->Interactable = Connection() != nullptr;
    Localization::OnUpdate.Add(this, &SocialButton::Refresh);
    if (!Connection()) return;
    button->Clicked.Add(this, &SocialButton::OnClick);
    Connection()->OnUpdate.Add(this, &SocialButton::Refresh);
    FriendIslands::OnSettled.Add(this, &SocialButton::Refresh);
}

static std::string WhoIsThere()
{
    constexpr int WhoTheyAre = 41402, NextDoor = 41403, StillFree = 41404, OffTheMap = 41406;
    if (!Connection() || !Connection()->IsLoggedIn()) return Localization::Get(WhoTheyAre);
    std::string near, far; // whoever is ahead of the player lives where the map is still dark
    for (const FriendConnection* person : SocialManager::GetFriends(ConnectionType::SOCIAL))
    {
        if (!person->isThere) continue;
        std::string& names = FriendIslands::IsInSight(*person) ? near : far;
        names += (names.empty() ? "" : ", ") + (person->name.empty() ? "?" : Engine::Marks::Escape(person->name));
    }
    if (near.empty() && far.empty()) return Localization::Get(StillFree);
    std::string text = near.empty() ? "" : Localization::Format(NextDoor, {near});
    if (!far.empty()) text += (near.empty() ? "" : " · ") + Localization::Format(OffTheMap, {far});
    return text;
}

void SocialButton::Refresh()
{
    constexpr int Connect = 109, NoNetwork = 111, Invite = 137;
    const bool isLoggedIn = Connection() && Connection()->IsLoggedIn();
    label->SetText(Localization::Get(!Connection() ? NoNetwork : isLoggedIn ? Invite : Connect));
    disconnect->SetActive(isLoggedIn);
    neighbours->SetText(WhoIsThere());
}

void SocialButton::OnClick()
{
    if (!taps.Take()) return;
    Connection()->IsLoggedIn() ? Connection()->InviteFriends() : Connection()->Connect();
}

void SocialButton::OnDisconnectClick()
{
    Connection()->Logout();
}

}
