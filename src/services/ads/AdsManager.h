#pragma once

#include "engine/core/Node.h"
#include "engine/core/values/DateTime.h"

#include <string>

namespace ThornwakeIsland
{

// Decides when players see an advertisement that they haven't asked for: never when they have ever paid, and only so often as
// the remote setting "adSettings" says. They are told a moment before.
class AdsManager : public Engine::Component
{
public:
    // A good moment for one. It comes a little later, or not at all; who asks again meanwhile takes the place of the one before.
    static void ShowInterstitialVideo(const std::string& context);

    // The player has read that there are advertisements.
    static bool UserChoice();
    static void SetUserChoice(bool hasRead);
    static void OnSelectConsent() { SetUserChoice(true); }

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    struct AdSettings // nothing holds before the first download
    {
        float interstitialRate = 0;      // seconds between two of them, at least
        float interstitialShowDelay = 0; // from the good moment on
        int noticeId = 0;                // what players are told before
        float noticeDuration = 0;

        template<class Io> void Fields(Io& field)
        {
            field("interstitialRate", interstitialRate);
            field("interstitialShowDelay", interstitialShowDelay);
        }
    };

    void UpdateSettings();
    Engine::Routine Show(std::string context, float delay);
    bool MayShow() const;

    static inline Engine::Ref<AdsManager> instance;

    AdSettings runtimeSettings;
    Engine::DateTime interstitialVideoStartTime; // when the last one was tried
    Engine::RoutineHandle interstitialVideoDelay;
};

}
