#pragma once

#include "services/outside/FriendsApi.h"
#include "services/outside/FriendsFolder.h"
#include "services/outside/SocialNetwork.h"

#include <string>

namespace ThornwakeIsland
{

// A network without a server: whoever shares the folder is a friend. Logging in and out never fails, so that nobody loses their
// friends while a drive is away.
class FolderNetwork : public SocialNetwork, public FriendsApi
{
public:
    explicit FolderNetwork(const std::string& folder);

    void Start(Answer<Done> answer) override;
    bool IsStarted() const override { return isStarted; }
    bool IsLoggedIn() const override { return isLoggedIn; }
    SocialToken Token() const override; // without a text: a folder can't prove who somebody is
    void Login(Answer<Done> answer) override;
    void Refresh(Answer<Done> answer) override { Tell(std::move(answer)); }
    void Logout() override;
    void Friends(Answer<std::string> answer) override;
    void Invite(const std::string& message) override;
    void ReportActivation() override {}
    void SetPrivacy(const SocialPrivacy&) override {}

    void Ask(const RequestData& request, Answer<ResponseData> answer) override;

private:
    const std::string& Identify(); // the player's id, which goes with the game
    void TakeAway(const std::string& id);
    void Read(Answer<FriendsFolder::Players> answer);

    FriendsFolder folder;
    std::string name; // the folder's
    std::string id;   // the player's
    bool isStarted = false, isLoggedIn = false;
};

}
