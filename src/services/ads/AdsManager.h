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
    // Call it at a moment that suits an ad, which is then shown a little later, if at all. A new call replaces one that still waits.
    static void ShowInterstitialVideo(const std::string& context);

    // Whether the player has read that there are advertisements.
    static bool UserChoice();
    static void SetUserChoice(bool hasRead);
    static void OnSelectConsent() { SetUserChoice(true); }

    void OnCreate() override;
    void OnPause(bool isPaused) override;

private:
    struct AdSettings // all 0 until the remote settings are known
    {
        float interstitialRate = 0;      // seconds between two ads, at least
        float interstitialShowDelay = 0; // seconds from ShowInterstitialVideo to the notice that an ad is coming
        int noticeId = 0;                // the text of that notice, and for how many seconds it is shown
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
    Engine::DateTime interstitialVideoStartTime; // when an ad was last tried
    Engine::RoutineHandle interstitialVideoDelay;
};

}
