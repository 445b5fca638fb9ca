#pragma once

#include "engine/device/Clocks.h"
#include "services/outside/Outside.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{

// A social network for tests: who is logged in, what a login comes to, and whom the player knows there.
class PretendNetwork : public SocialNetwork
{
public:
    bool LoggedIn = false, Starts = true;
    bool LoginWorks = true, RefreshWorks = true;
    std::string Proof = "token"; // for the backend, which logs in anew with it
    double HoursLeft = 24;       // of the token
    std::string FriendsJson = R"({"data":[]})";
    std::vector<std::string> Asked;

    void Start(Answer<Done> answer) override
    {
        isStarted = Starts;
        Tell(std::move(answer));
    }
    bool IsStarted() const override { return isStarted; }
    bool IsLoggedIn() const override { return LoggedIn; }
    SocialToken Token() const override { return {"maud", Proof, Engine::Clocks::LocalNow() + Engine::TimeSpan::FromHours(HoursLeft)}; }
    void Login(Answer<Done> answer) override
    {
        Asked.push_back("Login");
        LoggedIn = LoginWorks;
        Tell(std::move(answer));
    }
    void Refresh(Answer<Done> answer) override
    {
        Asked.push_back("Refresh");
        LoggedIn = RefreshWorks;
        Tell(std::move(answer));
    }
    void Logout() override { LoggedIn = false; }
    void Friends(Answer<std::string> answer) override { Tell(std::move(answer), FriendsJson); }
    void Invite(const std::string&) override { Asked.push_back("Invite"); }
    void ReportActivation() override {}
    void SetPrivacy(const SocialPrivacy&) override {}

private:
    bool isStarted = false;
};

}
