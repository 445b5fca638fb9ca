/*
 * Keeps the player's history in the preferences and writes it into events. Init reads what earlier
 * runs left, counts this run and notes the first one; after that, pausing and quitting store the
 * play time. Write works out the running times anew for each event, so they are as of that moment.
 */
#include "services/analytics/common/CommonAnalyticsProvider.h"

#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/device/Clocks.h"
#include "engine/device/Preferences.h"
#include "services/start/ServicesInitializer.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char *SessionCount = "SessionCount_key", *UserPlaytime = "UserPlaytime_key", *Finished = "Finished_key",
                            *InstalledBy = "Installer_key";

// Crosswise: preferences hold the time under "version", and the version under "date".
static constexpr const char *FirstTime = "FirstInstallVersion_key", *FirstVersion = "FirstInstallDate_key";

static constexpr const char *Long = "yyyy-MM-dd HH:mm:ss", *Short = "yyyy-MM-dd";

void CommonAnalyticsProvider::Init()
{
    // Two clocks: SessionTime is measured by the first, UserPlayTime by the second.
    sessionStartTime = Time::RealNow();
    playStartTime = Time::Now();
    // Raised before the stored values are read, so listeners don't yet find the session count or
    // the play time of earlier runs.
    OnAppOpened.Raise();
    totalPlayTime = Preferences::GetFloat(UserPlaytime);
    sessionCount = Preferences::GetInt(SessionCount) + 1;
    OnSessionCountChanged.Raise(sessionCount);
    Preferences::Set(SessionCount, sessionCount);

    std::optional<DateTime> first = DateTime::Read(Preferences::GetString(FirstTime), Long);
    // Without a readable date, as on the first run, the present moment becomes the first one. It
    // is stored only then, so later runs keep it.
    firstInstallDateTime = first.value_or(Clocks::UtcNow());
    if (!first) Preferences::Set(FirstTime, firstInstallDateTime.Write(Long));
    // This version is only the default: once one is stored, it is read and written back unchanged,
    // even after an update.
    firstInstallVersion = Preferences::GetString(FirstVersion, App::Version());
    Preferences::Set(FirstVersion, firstInstallVersion);

    finished = Preferences::GetInt(Finished) == 1;
    Installer = Preferences::GetString(InstalledBy); // desktops don't tell from which store the game came
    Preferences::Set(InstalledBy, Installer);
    Preferences::Save();
    App::Quitting.Add(this, &CommonAnalyticsProvider::SavePlayTime);
}

void CommonAnalyticsProvider::OnPause(bool isPaused)
{
    // A paused app may be ended by the system without ever quitting in order.
    if (isPaused) SavePlayTime();
}

void CommonAnalyticsProvider::SavePlayTime()
{
    // totalPlayTime itself stays as loaded, so saving often counts nothing twice: with 100 seconds
    // from earlier runs, saves after 30 and 50 seconds store 130 and 150.
    Preferences::Set(UserPlaytime, UserPlayTime());
    Preferences::Save();
}

void CommonAnalyticsProvider::SetFinished(bool isFinished)
{
    finished = isFinished;
    Preferences::Set(Finished, int(finished));
    Preferences::Save();
}

int CommonAnalyticsProvider::DaysRetained() const
{
    return (Clocks::UtcNow() - firstInstallDateTime).Days();
}

float CommonAnalyticsProvider::SessionTime() const
{
    return float(Time::RealNow() - sessionStartTime);
}

float CommonAnalyticsProvider::UserPlayTime() const
{
    return totalPlayTime + float(Time::Now() - playStartTime);
}

void CommonAnalyticsProvider::Write(AnalyticsEvent& event)
{
    event.Add("UserID", ServicesInitializer::CustomUserId())
        .Add("SessionID", ServicesInitializer::SessionId())
        .Add("FirstInstallVersion", firstInstallVersion)
        .Add("FirstInstallDate", firstInstallDateTime.Write(Short))
        .Add("CurrentVersion", App::Version())
        .Add("DaysRetained", DaysRetained())
        .Add("SessionCount", sessionCount)
        .Add("SessionTime", SessionTime())
        .Add("UserPlaytime", UserPlayTime())
        .Add("Finished", finished)
        .Add("Installer", Installer);
}

}
