#include "shell/Reload.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/device/App.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Keys.h"
#include "engine/letters/Label.h"
#include "services/backend/FetchedGame.h"
#include "shell/DataLoader.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

Reload* Reload::GetInstance()
{
    for (Node* root : Scenes::Roots(RELOAD_SCENE))
        if (Reload* reload = root->Get<Reload>()) return reload;
    return nullptr;
}

Routine Reload::Fade(Image* picture, float alpha, float seconds)
{
    Tweens::Fade(picture, alpha, seconds).SetEase(Ease::OutSine);
    co_await Wait(seconds);
}

Routine Reload::Replace()
{
    constexpr double Longest = 30; // a game that isn't ready by then hardly will be
    co_await Fade(splashContainer, 1, 0.3f);
    co_await Fade(splashImage, 1, 0.5f);
    do {
        Scenes::Unload(TARGET_SCENE);
        co_await NextFrame();
        Assets::ReleaseUnused();
        co_await Until([load = Scenes::Load(TARGET_SCENE)] { return load.IsDone(); });
        co_await Until([end = Time::RealNow() + Longest]
                       { return Game::IsReady() || !DataLoader::Failure().empty() || Time::RealNow() > end; });
    } while (!Game::IsReady() && FetchedGame::IsOnTrial()); // then the one before it is tried

    if (!Game::IsReady()) words->SetText(DataLoader::Failure());
    co_await Until(&Game::IsReady); // a game that is only slow still gets there
    co_await Fade(splashImage, 0, 0.5f);
    co_await Fade(splashContainer, 0, 0.3f);
    Scenes::Unload(RELOAD_SCENE);
}

// As long as no game listens to the back key, it ends the program here.
void Reload::OnFrame()
{
    if (!Game::IsReady() && Keys::WentDown(Key::Back) && !Keys::WentDown(Key::Escape)) App::Quit();
}

}
