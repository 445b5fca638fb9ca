#include "shell/Intro.h"

#include "content/language/Localization.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/device/App.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Keys.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "shell/Loader.h"

#include <algorithm>

namespace ThornwakeIsland::Animation
{

using namespace Engine;

// Its pictures move slowly, and are as large as the screen.
void Intro::OnCreate()
{
    App::FrameRate = 30;
}

Routine Intro::Tell()
{
    constexpr float FadeSeconds = 0.4f, SecondsToRead = 2.5f;
    hand->SetScale({0, 0});
    Tweens::Scale(hand, {1, 1}, FadeSeconds).SetEase(Ease::OutBack).SetDelay(SecondsToRead);
    for (Page& page : pages)
    {
        words->SetText(Localization::Get(page.text));
        page.picture->SetActive(true);
        page.picture->Get<CanvasGroup>()->Alpha = 0;
        Tweens::Fade(page.picture->Get<CanvasGroup>(), 1, FadeSeconds);
        auto drift = [this, &page](float way)
        {
            page.drifted = way;
            Place(page);
        };
        Tweens::Run(page.picture, 0, 1, Seconds, {this, drift}).SetEase(Ease::Linear);
        isTapped = false;
        SoundHandle heard = Sound::Play(page.sound);
        co_await Until([this, end = Time::Now() + Seconds] { return isTapped || Time::Now() >= end; });
        if (isTapped) heard.Stop();
    }
    Sound::Play("intro_end");
    SkipAnimation();
}

void Intro::OnPointerClick(PointerEvent&)
{
    GoOn();
}

void Intro::OnFrame()
{
    if (Keys::WentDown(Key::Escape)) GoOn();
}

void Intro::GoOn()
{
    isTapped = true;
    hand->SetActive(false);
}

// The pictures fill the screen, larger on long phones. They drift through the part that it leaves out.
static constexpr Vec2 Whole{360, 640}, Composed{280, 480};

void Intro::OnResize()
{
    constexpr float Tallest = 560; // else nothing would be left to move through
    const Vec2 screen = Object->Size();
    const float scale = std::max({1.f, screen.X / Whole.X, screen.Y / Tallest});
    window->SetSize(screen / scale);
    window->SetScale({scale, scale});
    for (const Page& page : pages) Place(page);

    const float floor = (screen.Y - Composed.Y) / 6 - screen.Y / 2; // on long phones nearer to the eyes
    slot->SetPosition({0, floor + 21});
    hand->SetPosition({112, floor + 70});
}

void Intro::Place(const Page& page)
{
    const Vec2 room = Whole - window->Size();
    auto inside = [](float place, float room) // the screen may be a pixel larger than we know
    { return std::clamp(place, std::min(1.f, room / 2), std::max(room - 1, room / 2)); };
    auto corner = [&](Vec2 place)
    {
        Vec2 moved = place - (window->Size() - Composed) / 2;
        return Vec2{inside(moved.X, room.X), inside(moved.Y, room.Y)};
    };
    const Vec2 from = corner(page.from), at = from + (corner(page.to) - from) * page.drifted;
    page.picture->SetPosition({-at.X, at.Y});
}

void Intro::SkipAnimation()
{
    Scenes::Unload("Intro");
    if (Loader::instance) Loader::instance->Run(Loader::instance->ContinueLoading());
}

}
