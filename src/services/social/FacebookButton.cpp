#include "services/social/FacebookButton.h"

#include "content/language/Localization.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"
#include "services/social/FacebookConnection.h"
#include "services/social/SocialManager.h"

namespace ThornwakeIsland
{

static FacebookConnection* Connection()
{
    return SocialManager::GetConnection<FacebookConnection>();
}

void FacebookButton::OnCreate()
{
    if (!Connection() || !Connection()->isEnabled) return Object->SetActive(false);
    button->Clicked.Add(this, &FacebookButton::OnClick);
    Connection()->OnUpdate.Add(this, &FacebookButton::Refresh);
    Localization::OnUpdate.Add(this, &FacebookButton::Refresh);
    Refresh();
}

void FacebookButton::Refresh()
{
    constexpr int Connect = 109, Invite = 137;
    bool isLoggedIn = Connection()->IsLoggedIn();
    label->SetText(Localization::Get(isLoggedIn ? Invite : Connect));
    disconnect->SetActive(isLoggedIn);
}

void FacebookButton::OnClick()
{
    Connection()->IsLoggedIn() ? Connection()->InviteFriends() : Connection()->Connect();
}

void FacebookButton::OnDisconnectClick()
{
    Connection()->Logout();
}

}
