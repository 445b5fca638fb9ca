#include "settings/SettingsView.h"

#include "content/language/Localization.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/settings/Addresses.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/outside/Outside.h"
#include "services/reminders/Notifications.h"
#include "settings/IssueReport.h"
#include "settings/LanguageItem.h"
#include "settings/LanguageView.h"
#include "settings/Links.h"
#include "settings/ResetProgressView.h"
#include "settings/achievements/AchievementsView.h"
#include "ui/device/AudioUtil.h"
#include "ui/game/Game.h"
#include "ui/widgets/ButtonToggle.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr int SoundOn = 101, SoundOff = 102, NotificationsOn = 693, NotificationsOff = 694;

void SettingsView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    ShowDevTools(false);
    soundToggle->Set(AudioUtil::GetVolume());
    notificationToggle->Set(Notifications::AreWanted());
    soundToggle->onValueChanged.Add(this, &SettingsView::OnSoundToggle);
    notificationToggle->onValueChanged.Add(this, &SettingsView::OnNotificationToggle);
    Localization::OnUpdate.Add(this, &SettingsView::OnLanguageUpdate);
    OnLanguageUpdate();
}

void SettingsView::OnLanguageUpdate()
{
    soundToggle->SetText(Localization::Get(SoundOn), Localization::Get(SoundOff));
    notificationToggle->SetText(Localization::Get(NotificationsOn), Localization::Get(NotificationsOff));
    auto present = std::ranges::find(Localization::Languages, Localization::CurrentCode(), &Localization::Language::Code);
    if (present != Localization::Languages.end()) language->SetText(Localization::Get(present->Name));
    stamp->Picture = LanguageItem::StampOf(Localization::CurrentCode());
}

void SettingsView::Show()
{
    if (!Game::TutorialCanOpen("settings")) return;
    textInfo->Object->Parent()->SetActive(false);
    Grow(height);
}

// ---- Switches ----

void SettingsView::OnSoundToggle(bool on)
{
    AudioUtil::SetVolume(on, true);
    PlayButtonClickSound();
}

void SettingsView::OnNotificationToggle(bool on)
{
    Notifications::SetWanted(on);
    PlayButtonClickSound();
}

// ---- Other windows ----

// They lie on this one, and going back leads here.
void SettingsView::OnAchievements()
{
    AchievementsView::instance->Show();
}

void SettingsView::OnLanguage()
{
    LanguageView::instance->Show();
}

void SettingsView::ResetProgressClick()
{
    ResetProgressView::instance->Show();
}

void SettingsView::OnConsent()
{
    Outside::Consent->ShowBanner({});
}

// ---- Help ----

void SettingsView::OnHelp()
{
    Links::Open(Addresses::Help);
}

void SettingsView::OnGuide()
{
    Links::Open(Addresses::Guide);
}

void SettingsView::OnTermsOfService()
{
    Links::Open(Addresses::TermsOfUse);
}

void SettingsView::OnPrivacyPolicy()
{
    Links::Open(Addresses::PrivacyPolicy);
}

void SettingsView::OnReportIssue()
{
    Links::Open(IssueReport::Address());
}

void SettingsView::ShowDevTools(bool show)
{
    if (!instance) return;
    for (Node* each : instance->devObjects) each->SetActive(show);
}

void SettingsView::ShowInfo()
{
    Node* card = textInfo->Object->Parent();
    card->SetActive(!card->IsActive());
    bool isSocial = Outside::Social->IsLoggedIn();
    textInfo->SetText(fmt::format("Game version: {}\n\nId:\n<margin=20>{}{}\n{}</margin>\n\n{}.{}.{}", App::Version(),
                                  AnalyticsManager::BackendId.Get(), isSocial ? "_fb" : "", AnalyticsManager::DeviceId(),
                                  Localization::VersionData().Value(), Localization::Revision(), Localization::CurrentCode()));
}

}
