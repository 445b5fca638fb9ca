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

static SocialConnection* Connection()
{
    return SocialManager::GetConnection<SocialConnection>();
}

void SocialButton::OnCreate()
{
    if (!Connection() || !Connection()->isEnabled) return Object->SetActive(false);
    button->Clicked.Add(this, &SocialButton::OnClick);
    Connection()->OnUpdate.Add(this, &SocialButton::Refresh);
    Localization::OnUpdate.Add(this, &SocialButton::Refresh);
    FriendIslands::OnSettled.Add(this, &SocialButton::Refresh);
}

void SocialButton::OnEnable()
{
    if (Connection() && Connection()->isEnabled) Refresh(); // the map may have grown
}

static std::string WhoIsThere()
{
    constexpr int WhoTheyAre = 41402, NextDoor = 41403, StillFree = 41404, OffTheMap = 41406;
    if (!Connection()->IsLoggedIn()) return Localization::Get(WhoTheyAre);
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
    constexpr int Connect = 109, Invite = 137;
    bool isLoggedIn = Connection()->IsLoggedIn();
    label->SetText(Localization::Get(isLoggedIn ? Invite : Connect));
    disconnect->SetActive(isLoggedIn);
    neighbours->SetText(WhoIsThere());
}

void SocialButton::OnClick()
{
    Connection()->IsLoggedIn() ? Connection()->InviteFriends() : Connection()->Connect();
}

void SocialButton::OnDisconnectClick()
{
    Connection()->Logout();
}

}
