#pragma once

#include "engine/core/values/DateTime.h"
#include "services/backend/CloudRecovery.h"
#include "services/gifts/Gifts.h"
#include "services/outside/PlayerBackend.h"
#include "services/social/BaseConnection.h"

#include <functional>
#include <memory>

namespace ThornwakeIsland
{

// Connects the game with the player's account. It logs in by itself, with the social network's account or else by the device, and then
// fetches the remote settings, the time, the gifts, and whether the player has ever paid.
class BackendConnection : public BaseConnection
{
public:
    void Init() override {}
    bool IsConnected() const override { return isEnabled; }
    bool IsLoggedIn() const override;
    void Connect() override {} // it logs in by itself
    void Logout() override {}

    const std::string& PlayerId() const { return playerId; } // empty before the first login

    // Called when it is known whether the player is logged in at the social network. Logs in here, too, if that is still to do.
    void OnSocialLogin();
    void OnSocialLogout() { ConnectWithCustomId(); }

    // Reads remote settings into GlobalSettings; without keys, all.
    void UpdateTitleData(const std::vector<std::string>& keys = {});

    void GetPayingUser();

    // The running game was saved with these bytes: uploads them if that is due.
    void SaveGame(const std::string& bytes);
    void ForceSaveGame(); // the next save is uploaded at once
    void LookAtCloud();   // whether another device has played on since

    // The player starts over: deletes all games from the cloud. The caller sees to it that the present game isn't saved any more.
    void DeleteAll(std::function<void(bool)> callback);

    // ---- What the player was given ----
    void GetInventory() { gifts.GetInventory(); } // unpacks all gifts
    bool IsIAPCatalogDownloaded() const { return gifts.IsIAPCatalogDownloaded(); }
    const CatalogItem* GetCatalogItem(const std::string& id) const { return gifts.GetCatalogItem(id); } // or null
    void GetAdReward();                                                                                 // for an ad that was watched

    // Sets the game's clock to the server's time, or to the device's when there is no network. Does nothing while
    // a network is there and nobody is logged in.
    void GetTime();

    void OnCreate() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    void ConnectWithNetwork();
    void ConnectWithCustomId();
    void Login(const LoginTicket& ticket, bool isSocial);
    void OnLogin(const Result<PlayerProfile>& player, bool isSocial);
    void TryAgainLater(); // to log in, or to ask for the time; each pause is longer
    Engine::Routine TryAgain(float seconds);
    void GetAllTheThings();
    void OnProfile(const Result<PlayerProfile>& player);
    void OnTime(const Result<Engine::DateTime>& time);
    void NoteDay();
    Engine::Routine ClaimAdReward();

    bool isSocialLogin = false, isCustomLogin = false; // how the player is logged in
    bool isLoggingIn = false;
    float pause = 0; // seconds until the next try
    std::string playerId;
    Gifts gifts{*this};
    std::unique_ptr<CloudRecovery> cloud; // of the player who is logged in
    std::optional<Engine::DateTime> day;  // the beginning of the day whose daily reward is known
    double nextQuestion = 0;              // when to ask for the next day's reward, by Time::RealNow
    Engine::RoutineHandle retrying;
};

}
