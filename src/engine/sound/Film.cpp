#include "engine/sound/Film.h"
#include "engine/core/Time.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"

namespace Engine
{

static constexpr float FadeSeconds = 0.4f;

void Film::Play()
{
    isPlaying = true;
    if (shot >= Shots.size()) Begin(0);
}

void Film::Pause()
{
    isPlaying = false;
    sound.Stop();
}

void Film::Begin(size_t next)
{
    shot = next;
    if (next == 0) time = 0;
    if (next >= Shots.size()) return;
    const Shot& now = Shots[next];
    if (now.Picture && Screen)
    {
        Screen->Picture = now.Picture;
        Screen->SetNativeSize();
    }
    if (Caption) Caption->SetText(now.Caption);
    if (!now.Sound.empty()) sound = Sound::Play(now.Sound);
    Fade();
}

void Film::OnFrame()
{
    if (!isPlaying) return;
    time += Time::Delta();
    while (shot < Shots.size() && time + Time::Tolerance >= Shots[shot].Seconds)
    {
        time -= Shots[shot].Seconds;
        Begin(shot + 1);
    }
    if (shot < Shots.size())
    {
        Fade();
        return;
    }
    isPlaying = false;
    Over.Raise();
}

// Captions come and go with their shot, pictures only where another one takes their place.
void Film::Fade()
{
    const Shot& now = Shots[shot];
    float in = std::clamp(time / FadeSeconds, 0.0f, 1.0f), out = std::clamp((now.Seconds - time) / FadeSeconds, 0.0f, 1.0f);
    bool changes = shot + 1 == Shots.size() || Shots[shot + 1].Picture;
    if (Screen) Screen->Color.A = std::min(now.Picture ? in : 1, changes ? out : 1);
    if (Caption) Caption->Color.A = std::min(in, out);
}

}
