#include "shell/Loader.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Keys.h"
#include "engine/letters/Label.h"
#include "rules/installation/Installation.h"
#include "rules/managers/Refusal.h"
#include "save/SaveLoad.h"
#include "services/analytics/AnalyticsManager.h"
#include "services/start/PlayerConsent.h"
#include "services/start/ServicesInitializer.h"
#include "shell/StartOver.h"
#include "ui/device/AudioUtil.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

static constexpr int FirstTip = 160, LastTip = 176, RunsAlready = 30850;

void Loader::SetText(const std::string& text)
{
    if (instance) instance->tipsText->SetText(text);
}

void Loader::Show()
{
    if (!instance) return;
    instance->loadingBarRectTransform->SetAnchors({0, 0}, {0, 1});
    instance->loadingCamera->SetEnabled(true);
    instance->loadingView->SetActive(true);
    instance->canvasBack->SetActive(true);
}

void Loader::Hide()
{
    if (!instance) return;
    instance->Object->Destroy();
    instance = nullptr;
    Assets::ReleaseUnused();
}

void Loader::OnCreate()
{
    instance = this;
}

void Loader::OnStart()
{
    Prepare(); // the sound may be off
    drumsAudioSource = Sound::Play("title");
    for (const std::string& line : App::Graphics) Log::Info("graphics: " + line);
    Installation::SaveLoad().Claim() ? Begin() : Run(waiting, WaitForTheOther());
}

void Loader::Begin()
{
    int tip = Random::Shared().Range(FirstTip, LastTip + 1);
    if (tip == Logic::Refusal::CantBeBought) ++tip; // it stands among them, but speaks of a price that was tapped
    tipsText->SetText(Localization::Get(tip));
    StartOver::Finish();
    Run(StartServices());
    Run(StartAfter());
}

// The player has the game open twice. When the other one is closed, this one goes on with what that has saved.
Routine Loader::WaitForTheOther()
{
    Show();
    SetText(Localization::Get(RunsAlready));
    co_await FadeSplash();
    while (!Installation::SaveLoad().Claim()) co_await Wait(0.5f);
    Preferences::Reload();
    ReadPreferences();
    Begin();
}

void Loader::Prepare()
{
    Installation::Init();
    Collection::AddIcons();
    Localization::Init();
    ReadPreferences();

    SaveLoadConfig saves;
    saves.Prefix = levelName;
    saves.Folder = "autosave";
    saves.KeepMax = 5;
    Installation::SaveLoad().Init(saves);
}

void Loader::ReadPreferences()
{
    AudioUtil::RestoreVolume(false);
    std::string language = Preferences::GetString("language");
    if (language.empty())
    {
        language = Localization::GetLocale();
        Log::Info("Locale language: " + language);
    }
    Localization::SetLanguage(language);
}

// Starts the services while the splash is seen. Waits 4 seconds at most, but for a player who is
// asked for consent; late services go on in the background.
Routine Loader::StartServices()
{
    constexpr double Longest = 4;
    if (auto* services = ServicesInitializer::instance.Get())
        co_await While([running = services->Initialize(), end = Time::RealNow() + Longest]
                       { return running.IsRunning() && (Time::RealNow() < end || PlayerConsent::IsAsking); });
    AnalyticsManager::Init();
    isInitialized = true;
}

Routine Loader::FadeSplash()
{
    for (Image* picture : {splashImage, splashContainer})
    {
        Tweens::Fade(picture, 0, 0.5f).SetEase(Ease::OutSine);
        co_await Wait(0.5f);
    }
}

Routine Loader::StartAfter()
{
    Log::Info("Starting after");
    if (!useIntro || Installation::SaveLoad().HasSaveGames() || Scenes::IsLoaded(scene)) co_return co_await ContinueLoading();
    co_await While([] { return Sound::IsPlaying("title"); });
    Scenes::Load("Intro");
}

Routine Loader::ContinueLoading()
{
    Show();
    co_await FadeSplash();
    co_await Until([this] { return isInitialized; });
    if (Scenes::IsLoaded(scene)) co_return; // the game's scene was started first, and has loaded this one
    loading = Scenes::Load(scene);
    loading->SetMayActivate(false);
}

void Loader::OnFrame()
{
    constexpr float Ready = 0.9f, Step = 0.1f;
    if (Keys::WentDown(Key::Back) && (waiting.IsRunning() || !Keys::WentDown(Key::Escape))) App::Quit();
    if (!loading) return;
    if (loading->IsDone()) return loading.reset();

    if (loading->Progress() >= Ready - 0.01f && ++delay > 5) loading->SetMayActivate(true);
    float shown = loadingBarRectTransform->AnchorMax().X, target = std::min(loading->Progress() / Ready, 1.0f);
    loadingBarRectTransform->SetAnchors({0, 0}, {std::min(shown + Step, target), 1});
}

}
