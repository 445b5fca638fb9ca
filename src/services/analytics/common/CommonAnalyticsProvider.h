#pragma once

#include "engine/core/Event.h"
#include "engine/core/values/DateTime.h"
#include "services/analytics/common/EventSender.h"

namespace ThornwakeIsland
{

// Who plays, for how long by now, and since when.
class CommonAnalyticsProvider : public IAnalyticsProvider
{
public:
    Engine::Event<int> OnSessionCountChanged;
    Engine::Event<> OnAppOpened;

    void SetFinished(bool finished); // the player has seen the end of the game

    int DaysRetained() const;
    float SessionTime() const;  // seconds since this run began
    float UserPlayTime() const; // of all runs, without their pauses

    void Init() override;
    void Write(AnalyticsEvent& event) override;
    void OnPause(bool isPaused) override;

private:
    void SavePlayTime();

    double sessionStartTime = 0, playStartTime = 0;
    float totalPlayTime = 0; // of earlier runs
    int sessionCount = 0;
    bool finished = false;
    Engine::DateTime firstInstallDateTime; // UTC
    std::string firstInstallVersion;
    std::string Installer;
};

}
