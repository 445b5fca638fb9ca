#pragma once

#include "engine/core/values/DateTime.h"
#include "services/outside/Answer.h"

#include <string>

namespace ThornwakeIsland
{

struct SocialToken
{
    std::string User;         // the player's id there
    std::string Text;         // the SocialToken of a LoginTicket; empty: players log in there by their device
    Engine::DateTime Expires; // in the device's time zone
};

struct SocialPrivacy
{
    bool IsLimited = true; // data may not be sold
    bool MayTrack = false;
};

// A network where the player has friends. It must tell nobody about the game by itself.
class SocialNetwork
{
public:
    virtual ~SocialNetwork() = default;

    virtual bool IsThere() const { return true; } // false: players needn't see anything of it
    virtual void Start(Answer<Done> answer) = 0;
    virtual bool IsStarted() const = 0;
    virtual bool IsLoggedIn() const = 0;
    virtual SocialToken Token() const = 0;

    // Each answers when the player has decided: IsLoggedIn tells how.
    virtual void Login(Answer<Done> answer) = 0;   // asks for the profile and the list of friends
    virtual void Refresh(Answer<Done> answer) = 0; // a token that has expired
    virtual void Logout() = 0;

    // The network's own JSON: {"data":[{"id":"7","name":"Maud","picture":{"data":{"url":"https://…","is_silhouette":false}}}]}
    // In place of a picture there may be a "face", the id of a castaway.
    virtual void Friends(Answer<std::string> answer) = 0;
    virtual void Invite(const std::string& message) = 0; // lets the player choose whom

    virtual void ReportActivation() = 0; // the game was opened
    virtual void SetPrivacy(const SocialPrivacy& privacy) = 0;
};

}
