/*
 * Keeps the cached table of the current language up to date. Start, the end of a pause and each
 * change of language lead to CheckForUpdate, which starts the routine when enough time has passed.
 * The routine waits, notes the time, asks the service for an address, downloads the table, has
 * Keep test and store it, and makes Localization read its texts again. The flag isUpdating spans
 * all of this.
 */
#include "content/language/LocalizationManager.h"

#include "content/language/Localization.h"
#include "content/reading/Json.h"
#include "engine/core/Log.h"
#include "engine/core/Maths.h"
#include "engine/device/Clocks.h"
#include "engine/device/Files.h"
#include "engine/device/Preferences.h"
#include "engine/device/Web.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using Engine::Preferences;
namespace Log = Engine::Log;

namespace
{

constexpr float Delay = 10; // seconds

// Counted from 8:00 on 1 January 1970.
double MinutesNow()
{
    return (Engine::Clocks::UtcNow() - Engine::UnixEpoch).TotalMinutes() - 8 * 60;
}

std::string LastCheck(const std::string& code)
{
    return "last_language_update_check_" + code;
}

std::string Question()
{
    return Data::Json()
        .Set("command", "LOCALIZATION_UPDATE")
        .Set("language_code", Localization::CurrentCode())
        .Set("version_data", Localization::VersionData().Value())
        .Set("revision", Localization::Revision())
        .Write();
}

// Where the newer table is; empty when there is none, or the answer can't be read.
std::string OfferedUrl(const std::string& answer)
{
    Data::Json offer = Data::Json::Read(answer);
    return offer["error"].AsInt() == 0 ? offer["url"].AsText() : "";
}

// Only a table that the game will take replaces the one before.
void Keep(const std::string& code, const std::string& bytes, const std::string& url)
{
    // The bytes are decoded and their version compared before anything is written, so a table that
    // doesn't fit leaves the cache file alone. LoadUpdate makes the same comparison and would
    // delete such a file.
    try
    {
        Data::LocalizationData table = Localization::ReadPack(bytes);
        if (table.DataVersion != Localization::CurrentVersion())
            throw std::runtime_error("it belongs to texts of version \"" + table.DataVersion.Value() + "\"");
        if (Engine::FileError error = Engine::Files::WriteWhole(Localization::CacheFile(code), bytes))
            throw std::runtime_error(error.Words());
    }
    catch (const std::exception& error)
    {
        Log::Warn("The texts at " + url + " are not taken: " + error.what());
    }
}

}

void LocalizationManager::OnStart()
{
    Localization::OnUpdate.Add(this, &LocalizationManager::CheckForUpdate);
    CheckForUpdate();
}

void LocalizationManager::OnPause(bool isPaused)
{
    if (!isPaused) CheckForUpdate();
}

void LocalizationManager::CheckForUpdate()
{
    if (isUpdating) return;
    // The preference counts hours: its default of 24 makes 1440 minutes.
    double interval = 60.0 * Preferences::GetInt("localization_update_interval", 24);
    double passed = std::abs(MinutesNow() - Preferences::GetInt(LastCheck(Localization::CurrentCode()))); // the clock may go back
    if (passed > interval || ForceWarmStartCheck) Run(update, CheckForUpdates(Delay));
}

Engine::Routine LocalizationManager::CheckForUpdates(float delay)
{
    // Lowers the flag at whichever co_return the routine ends, and also when it is destroyed while
    // it waits.
    struct Updating
    {
        bool& Flag;
        explicit Updating(bool& flag) : Flag(flag) { Flag = true; }
        ~Updating() { Flag = false; }
    } updating(isUpdating);

    co_await Engine::Wait(delay);
    // Taken after the wait and kept as a copy. If the player changes the language during the
    // download, the table is still stored under the language that was asked for.
    std::string code = Localization::CurrentCode();
    constexpr float Latest = 2147483520; // the highest float that fits into an int, for clocks that are far ahead
    // Noted before the question is sent, so a failed request also uses up the interval.
    Preferences::Set(LastCheck(code), int(std::min(Engine::Round(float(MinutesNow())), Latest)));
    Preferences::Save();

    Engine::WebCall question = Engine::Web::Post(ApiUrl, {{"data", Question()}});
    co_await Engine::Ended(question);
    std::string url = question.Answer().IsGood() ? OfferedUrl(question.Answer().Bytes) : "";
    if (url.empty()) co_return;

    Engine::WebCall download = Engine::Web::Get(url);
    co_await Engine::Ended(download);
    if (!download.Answer().IsGood()) co_return;
    if (download.Answer().Bytes.empty())
    {
        Log::Info("Update file is empty :(");
        co_return;
    }
    Keep(code, download.Answer().Bytes, url);
    // Forced, because the code is usually the current one and SetLanguage would return at once.
    // OnUpdate calls CheckForUpdate from in here while isUpdating is still true, which stops
    // ForceWarmStartCheck from starting the routine again and again.
    Localization::SetLanguage(Localization::CurrentCode(), true);
}

}
