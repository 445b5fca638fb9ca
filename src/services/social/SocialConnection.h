#pragma once

#include "services/outside/Answer.h"
#include "services/social/BaseConnection.h"

#include <string>

namespace ThornwakeIsland
{

// Joins the game with the network where the player has friends, if the player wants that. It then logs in by itself at each
// start, and brings the friends.
class SocialConnection : public BaseConnection
{
public:
    // Raised when it is known whether the player is logged in, also if not: Outside::Social tells. It may be raised again without a change.
    static inline Engine::Event<> OnSocialLogin;
    static inline Engine::Event<> OnSocialLogout;

    void Init() override;
    bool IsConnected() const override;
    bool IsLoggedIn() const override;
    void Connect() override;
    void Logout() override;

    // Whether the player wants to be logged in.
    bool ShouldBeConnected() const { return isEnabled && shouldBeConnected; }

    void InviteFriends();

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    void OnStarted();
    void EnsureLogin();
    void Login();
    void OnLogin();
    void OnRefresh();
    void Welcome(); // the player, who is logged in
    void SetShouldBeConnected(bool should);
    void OnFriends(const Result<std::string>& answer);

    bool isBegun = false; // Init was called
    bool shouldBeConnected = false;
};

}
