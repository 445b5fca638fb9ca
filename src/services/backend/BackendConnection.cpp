#include "services/backend/BackendConnection.h"

#include "content/reading/Json.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "rules/installation/Installation.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/outside/Outside.h"
#include "services/social/SocialConnection.h"
#include "services/social/SocialManager.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;
namespace Hourglass = Data::Hourglass;

void BackendConnection::OnCreate()
{
    SocialConnection::OnSocialLogin.Add(this, &BackendConnection::OnSocialLogin);
    SocialConnection::OnSocialLogout.Add(this, &BackendConnection::OnSocialLogout);
    Game::OnGameChanged.Add(this,
                            [this](bool isReady)
                            {
                                if (!isReady) return;
                                GetPayingUser(); // the sum is kept in the game, and this may be another one
                                GetInventory();
                            });
}

bool BackendConnection::IsLoggedIn() const
{
    return IsConnected() && Outside::Backend->IsLoggedIn();
}

// ---- Who plays ----

// Whether the social network gives out a token with which the player can log in here.
static bool IsKnownThere()
{
    return Outside::Social->IsLoggedIn() && !Outside::Social->Token().Text.empty();
}

void BackendConnection::OnSocialLogin()
{
    auto* social = SocialManager::GetConnection<SocialConnection>();
    bool isSocial = IsKnownThere();
    if (isSocial && !isSocialLogin) return ConnectWithNetwork();
    if (isSocial || IsLoggedIn()) return;
    if (social && social->IsConnected() && !social->IsLoggedIn() && social->ShouldBeConnected())
        social->Connect(); // which raises OnSocialLogin again
    else
        ConnectWithCustomId();
}

void BackendConnection::ConnectWithNetwork()
{
    Login({.DeviceId = "", .SocialToken = Outside::Social->Token().Text}, true);
}

void BackendConnection::ConnectWithCustomId()
{
    if (!isCustomLogin) Login({.DeviceId = App::DeviceId(), .SocialToken = ""}, false);
}

void BackendConnection::Login(const LoginTicket& ticket, bool isSocial)
{
    if (!isEnabled || isLoggingIn) return;
    isLoggingIn = true;
    retrying.Stop();
    Outside::Backend->Login(ticket, {this, [this, isSocial](const Result<PlayerProfile>& player) { OnLogin(player, isSocial); }});
    OnUpdate.Raise();
}

void BackendConnection::OnLogin(const Result<PlayerProfile>& player, bool isSocial)
{
    isLoggingIn = false;
    if (!player)
    {
        Log::Warn("nobody is logged in: " + player.Error);
        if (!Hourglass::CanCheck()) Hourglass::EnforceServerTime(false, Clocks::UtcNow());
        return TryAgainLater();
    }
    if (playerId != player->Id) cloud.reset();
    playerId = player->Id;
    AnalyticsManager::BackendId.Set(playerId);
    isSocialLogin = isSocial;
    isCustomLogin = !isSocial;
    GetAllTheThings();
    OnUpdate.Raise();
    if (isSocial != IsKnownThere()) isSocial ? OnSocialLogout() : OnSocialLogin(); // the player has logged in or out there meanwhile
}

void BackendConnection::TryAgainLater()
{
    if (retrying.IsRunning()) return;
    constexpr float Shortest = 5, Longest = 300;
    pause = std::clamp(pause * 2, Shortest, Longest);
    Run(retrying, TryAgain(pause));
}

Routine BackendConnection::TryAgain(float seconds)
{
    co_await Wait(seconds);
    co_await Until(&Hourglass::CanCheck);
    if (IsLoggedIn()) GetTime();
    OnSocialLogin(); // perhaps only the device is logged in, and not yet its player
}

// ---- What the game asks from outside ----

void BackendConnection::GetAllTheThings()
{
    UpdateTitleData();
    LookAtCloud();
    GetPayingUser();
    GetInventory();
    GetTime();
}

void BackendConnection::UpdateTitleData(const std::vector<std::string>& keys)
{
    if (!IsLoggedIn()) return;
    Outside::Backend->TitleData(keys, {this, [this, keys](const Result<KeyTexts>& texts)
                                       {
                                           if (!texts) return;
                                           GlobalSettings::ParseRemote(*texts, keys);
                                           if (texts->contains("dailyRewardData")) NoteDay();
                                       }});
}

void BackendConnection::GetPayingUser()
{
    if (IsLoggedIn()) Outside::Backend->Profile({this, &BackendConnection::OnProfile});
}

void BackendConnection::OnProfile(const Result<PlayerProfile>& player)
{
    if (!player) return Log::Error("what the player has paid isn't known: " + player.Error);
    if (!Installation::IsGameDataLoaded()) return; // asked again when the game is ready
    int total = std::max(Collection::TotalUSDValue(), player->PurchasesInCents);
    Collection::SetTotalUSDValue(total);
    if (total > 0) Collection::SetIsPayingUser(true);
}

void BackendConnection::GetTime()
{
    if (!Hourglass::CanCheck()) return Hourglass::EnforceServerTime(false, Clocks::UtcNow());
    if (!IsLoggedIn()) return;
    Outside::Backend->Time({this, &BackendConnection::OnTime});
}

void BackendConnection::OnTime(const Result<DateTime>& time)
{
    Hourglass::EnforceServerTime(bool(time), time ? *time : Clocks::UtcNow());
    time ? void(pause = 0) : TryAgainLater();
}

// ---- The game in the cloud ----

void BackendConnection::LookAtCloud()
{
    if (!cloud) cloud = std::make_unique<CloudRecovery>(*this);
    cloud->GetInfo();
}

void BackendConnection::SaveGame(const std::string& bytes)
{
    if (IsLoggedIn() && cloud) cloud->SaveGame(bytes);
}

void BackendConnection::ForceSaveGame()
{
    if (cloud) cloud->ForceSaveGame();
}

void BackendConnection::DeleteAll(std::function<void(bool)> callback)
{
    if (!IsLoggedIn()) return callback(false);
    std::string waiting = cloud ? cloud->Waiting() : "";
    cloud.reset(); // stops the upload that is being prepared
    auto then = [this, callback = std::move(callback)](const Result<Done>& result)
    {
        LookAtCloud();
        callback(bool(result));
    };
    CloudSlots::DeleteAll(std::move(waiting), {this, then});
}

// ---- What an advertisement brings ----

void BackendConnection::GetAdReward()
{
    if (IsLoggedIn()) Run(ClaimAdReward());
}

Routine BackendConnection::ClaimAdReward()
{
    auto fail = [](const std::string& why) { Log::Error("the reward can't be claimed: " + why); };
    Awaited<std::vector<AdPlacement>> placements;
    Outside::Backend->AdPlacements("MaxSDK", placements);
    co_await Ended(placements);
    if (!*placements) co_return fail((*placements).Error);
    if ((**placements).empty()) co_return;
    AdPlacement placement = (**placements).front();
    Awaited<Done> ended;
    Outside::Backend->EndAd(placement, ended);
    co_await Ended(ended);
    if (!*ended) co_return fail((*ended).Error);
    Awaited<bool> claimed;
    Outside::Backend->ClaimAd(placement, claimed);
    co_await Ended(claimed);
    if (!*claimed) co_return fail((*claimed).Error);
    if (**claimed) GetInventory();
}

// ---- The day's gift ----

static const std::vector<std::string> OfTheDay = {"dailyRewardId", "dailyRewardData", "dailyRewardContent"};

void BackendConnection::NoteDay()
{
    double start = Data::Json::Read(GlobalSettings::GetString("dailyRewardData"))["start"].AsNumber();
    if (start > 0) day = Hourglass::ConvertFromUnixTimestamp(start);
}

void BackendConnection::OnFrame()
{
    constexpr double BetweenQuestions = 60; // seconds, while the answer is still for another day
    if (!day || !Hourglass::IsEnforced()) return;
    TimeSpan since = Hourglass::ProjectedNow() - *day;
    bool isOver = since >= TimeSpan::FromDays(1) || since < TimeSpan(); // a clock may also be set back
    if (!isOver) nextQuestion = 0;
    if (!isOver || Time::RealNow() < nextQuestion) return;
    nextQuestion = Time::RealNow() + BetweenQuestions;
    UpdateTitleData(OfTheDay);
}

void BackendConnection::OnPause(bool isPaused)
{
    if (isPaused || !IsLoggedIn()) return;
    GetPayingUser();
    GetInventory();
    UpdateTitleData(OfTheDay);
}

}
