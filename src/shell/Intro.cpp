#include "shell/Intro.h"

#include "content/language/Localization.h"
#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "shell/Loader.h"

namespace ThornwakeIsland::Animation
{

using namespace Engine;

Routine Intro::Tell()
{
    constexpr float FadeSeconds = 0.4f, SecondsToRead = 2.5f;
    hand->SetScale({0, 0});
    Tweens::Scale(hand, {1, 1}, FadeSeconds).SetEase(Ease::OutBack).SetDelay(SecondsToRead);
    for (const Page& page : pages)
    {
        words->SetText(Localization::Get(page.text));
        page.picture->SetActive(true);
        page.picture->Get<CanvasGroup>()->Alpha = 0;
        Tweens::Fade(page.picture->Get<CanvasGroup>(), 1, FadeSeconds);
        Tweens::Move(page.picture, page.to, Seconds).SetEase(Ease::Linear);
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
    isTapped = true;
    hand->SetActive(false);
}

void Intro::SkipAnimation()
{
    Scenes::Unload("Intro");
    if (Loader::instance) Loader::instance->Run(Loader::instance->ContinueLoading());
}

}
