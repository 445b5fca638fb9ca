#pragma once

#include "ui/dialogs/DialogView.h"

#include <vector>

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

class ButtonToggle;
class CounterView;

// What the player can switch on and off, where there is help, and the way to start over.
class SettingsView : public DialogView
{
public:
    static inline Engine::Ref<SettingsView> instance;

    // Set by the scene.
    float height = 0;
    ButtonToggle *soundToggle = nullptr, *notificationToggle = nullptr;
    CounterView *achievementCounter = nullptr, *fbCounter = nullptr; // SettingsButton counts
    Engine::Label* language = nullptr;                               // how the present one is called
    Engine::Image* stamp = nullptr;                                  // and its stamp
    Engine::Label* textInfo = nullptr;                               // on a card of its own, which ShowInfo shows and hides
    std::vector<Engine::Node*> devObjects;                           // what only developers see

    void Show() override;

    void OnSoundToggle(bool on);
    void OnNotificationToggle(bool on);

    void OnAchievements();
    void OnLanguage();
    void OnHelp();
    void OnGuide();
    void OnTermsOfService();
    void OnPrivacyPolicy();
    void OnConsent(); // to change what was agreed to
    void OnReportIssue();
    void ResetProgressClick();

    void ShowInfo(); // shows what customer support asks for, and hides it again

    static void ShowDevTools(bool show);

    void OnCreate() override;

private:
    void OnLanguageUpdate();
};

}
