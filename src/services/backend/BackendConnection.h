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

// Joins the game with the player's account. It logs in by itself, as whom the social network says, and then brings what the
// game asks from outside: the remote settings, the right time, and whether the player has ever paid.
class BackendConnection : public BaseConnection
{
public:
    void Init() override {}
    bool IsConnected() const override { return isEnabled; }
    bool IsLoggedIn() const override;
    void Connect() override {} // by itself
    void Logout() override {}

    const std::string& PlayerId() const { return playerId; } // empty before the first login

    // The social network knows who the player is, or that nobody is logged in there. Logs in here if that is still to do.
    void OnSocialLogin();
    void OnSocialLogout() { ConnectWithCustomId(); }

    // Reads remote settings into GlobalSettings; without keys, all.
    void UpdateTitleData(const std::vector<std::string>& keys = {});

    void GetPayingUser();

    // A save of the running game is on the disk: the cloud may want it, too.
    void SaveGame(const std::string& bytes);
    void ForceSaveGame(); // the next one is worth an upload at once

    // The player starts over: takes all games out of the cloud. Nothing of the present one may be saved after that.
    void DeleteAll(std::function<void(bool)> callback);

    // ---- What the player was given ----
    void GetInventory() { gifts.GetInventory(); } // unpacks it
    bool IsIAPCatalogDownloaded() const { return gifts.IsIAPCatalogDownloaded(); }
    const CatalogItem* GetCatalogItem(const std::string& id) const { return gifts.GetCatalogItem(id); } // or null
    void GetAdReward();                                                                                 // of one that was watched

    // Sets the game's clock: to the server's time, or to the device's when there is none. Nothing when nobody is logged in though
    // the network is there.
    void GetTime();

    void OnCreate() override;
    void OnFrame() override;
    void OnPause(bool isPaused) override;

private:
    void ConnectWithNetwork();
    void ConnectWithCustomId();
    void Login(const LoginTicket& ticket, bool isSocial);
    void OnLogin(const Result<PlayerProfile>& player, bool isSocial);
    void TryAgainLater(); // to log in, or to ask for the time
    Engine::Routine TryAgain(float seconds);
    void GetAllTheThings();
    void OnProfile(const Result<PlayerProfile>& player);
    void OnTime(const Result<Engine::DateTime>& time);
    void NoteDay();
    Engine::Routine ClaimAdReward();
    void LookAtCloud(); // as whoever is logged in now

    bool isSocialLogin = false, isCustomLogin = false; // how the player is logged in
    bool isLoggingIn = false;
    float pause = 0; // after the last failure
    std::string playerId;
    Gifts gifts{*this};
    std::unique_ptr<CloudRecovery> cloud; // the player's
    std::optional<Engine::DateTime> day;  // when that of the daily reward that is known begins
    double nextQuestion = 0;              // for the next day's
    Engine::RoutineHandle retrying;
};

}
