#include "engine/draw/clips/ClipPlayer.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"

#include <algorithm>

namespace Engine
{

// Those that are shown. Null where one left during the step.
static auto& players = *new std::vector<ClipPlayer*>;

void ClipPlayer::OnEnable()
{
    players.push_back(this);
}

void ClipPlayer::OnDisable()
{
    std::ranges::replace(players, this, nullptr);
}

void ClipPlayer::StepAll()
{
    for (size_t i = 0; i < players.size(); ++i)
        if (ClipPlayer* player = players[i]) player->Step(Time::Delta() * player->Speed);
    std::erase(players, nullptr);
}

void ClipPlayer::Play(std::string_view name)
{
    Play(Clip::Get(name));
}

void ClipPlayer::Play(const Clip* to, float from)
{
    clip = to;
    time = from;
    rounds = 0;
    isOver = false;
    began = Time::Frame();
    parts.clear();
    if (!clip) return;
    for (const Clip::Track& track : clip->tracks)
    {
        Node* child = track.Child.empty() ? Object : Object->Find(track.Child);
        if (!child) Log::Error("clip " + clip->name + " finds no " + track.Child + " in " + Object->Name);
        parts.push_back({child, child ? child->Get<Graphic>() : nullptr, child ? child->Get<CanvasGroup>() : nullptr});
    }
    Show();
}

void ClipPlayer::Stop()
{
    clip = nullptr;
}

void ClipPlayer::Step(float seconds)
{
    if (!IsPlaying() || began == Time::Frame()) return;
    float before = time == 0 && rounds == 0 ? -1 : time; // what is to be called at 0 is called in the first step
    const Clip* playing = clip;
    time += seconds;
    if (time < clip->seconds - float(Time::Tolerance))
    {
        Show();
        Call(before, time);
        return;
    }
    ++rounds;
    if (clip->loops && clip->seconds > 0)
    {
        time = std::fmod(time, clip->seconds);
        Show();
        Call(before, clip->seconds);
        if (clip == playing) Call(-1, time);
        return;
    }
    time = clip->seconds;
    isOver = true;
    Show();
    Call(before, time);
    if (clip == playing && isOver) Ended.Raise();
}

void ClipPlayer::Call(float after, float upTo)
{
    const Clip* playing = clip;
    for (size_t i = 0; clip == playing && i < playing->calls.size(); ++i)
        if (const auto& call = playing->calls[i]; call.At > after && call.At <= upTo)
            Log::Guard("call in clip " + playing->name + " of ", this, [&] { call.Fn(*Object); });
}

void ClipPlayer::Show()
{
    for (size_t i = 0; i < parts.size(); ++i)
    {
        const Clip::Track& track = clip->tracks[i];
        Node* child = parts[i].Child.Get();
        if (!child || track.Keys.empty()) continue;

        size_t next = 0;
        while (next < track.Keys.size() && track.Keys[next].At <= time) ++next;
        size_t last = next == 0 ? 0 : next - 1;
        TweenValue value = track.Keys[last].Value;
        if (next > 0 && next < track.Keys.size())
        {
            const Clip::Key &from = track.Keys[last], &to = track.Keys[next];
            float share = Ease::At(to.Ease, (time - from.At) / (to.At - from.At));
            for (int n = 0; n < 4; ++n) value.N[n] += (to.Value.N[n] - value.N[n]) * share;
        }

        Graphic* graphic = parts[i].Graphic;
        switch (track.What)
        {
        case Clip::Kind::Place: child->SetPosition(value); break;
        case Clip::Kind::Scale: child->SetScale(value); break;
        case Clip::Kind::Angle: child->SetAngle(value.N[0]); break;
        case Clip::Kind::Color:
            if (graphic) graphic->Color = value;
            break;
        case Clip::Kind::Alpha:
            if (parts[i].Group)
                parts[i].Group->Alpha = value.N[0];
            else if (graphic)
                graphic->Color.A = value.N[0];
            break;
        case Clip::Kind::Picture:
            if (auto* image = dynamic_cast<Image*>(graphic)) image->Picture = track.Sprites[last];
            break;
        case Clip::Kind::Active: child->SetActive(track.Keys[last].Value.N[0] > 0); break;
        }
    }
    Moved.Raise();
}

}
