#include "services/backend/FetchedGame.h"

#include "engine/core/Log.h"
#include "engine/device/Preferences.h"
#include "rules/installation/Installation.h"
#include "save/SaveLoad.h"

namespace ThornwakeIsland::FetchedGame
{

using namespace Engine;

static bool hasFailed = false;

static constexpr const char *Save = "fetched_game", *WasTried = "fetched_game_tried";

// Only the name: the system may move the folder.
static std::string Newest()
{
    std::vector<std::string> saves = Data::Installation::SaveLoad().FindSaveGames();
    return saves.empty() ? "" : saves.front().substr(saves.front().rfind('/') + 1);
}

static void Forget()
{
    Preferences::Delete(Save);
    Preferences::Delete(WasTried);
    Preferences::Save();
}

void Expect()
{
    hasFailed = false;
    Preferences::Delete(WasTried);
    Preferences::Set(Save, Newest());
    Preferences::Save();
}

bool IsOnTrial()
{
    return Preferences::Has(Save);
}

bool Try()
{
    if (!IsOnTrial() || Newest().empty()) return false; // the saves can't be listed just now
    if (!Preferences::Has(WasTried))
    {
        Preferences::Set(WasTried, 1);
        Preferences::Save();
        return false;
    }
    if (Newest() != Preferences::GetString(Save)) // the fetched game was played, and saved, before the program ended
    {
        Pass();
        return hasFailed = false;
    }
    SaveLoad& saves = Data::Installation::SaveLoad();
    saves.DeleteGame(saves.FindSaveGames().front());
    Log::Warn("the game from another device didn't start, and is taken away");
    Forget();
    return hasFailed = true;
}

void Pass()
{
    if (!IsOnTrial()) return;
    Data::Installation::SaveLoad().DeleteLogbook(); // of the game that was played before
    Forget();
}

bool HasFailed()
{
    return hasFailed;
}

}
