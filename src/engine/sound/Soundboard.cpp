#include "engine/sound/Soundboard.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/sound/Speaker.h"
#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine
{

static constexpr size_t MostNames = 100;
static constexpr double Moment = 0.04; // seconds; what begins again within them would only be louder

Soundboard& Soundboard::Current()
{
    return Stage::Current()->Part<Soundboard>();
}

Soundboard::Soundboard() : seen(Time::RealNow()) {}

Soundboard::~Soundboard()
{
    for (const Playing& playing : all) Speaker::Stop(playing.Channel);
    Speaker::StopMusic();
}

void Soundboard::Step()
{
    double passed = wasHidden ? 0 : Time::RealNow() - seen;
    wasHidden = false;
    seen = Time::RealNow();
    now += passed;
    if (!isPaused) steady += passed;
    for (Playing& playing : all)
        if (playing.IsMusic && !playing.Loops && Left(playing) <= Time::Tolerance) NextTune(playing);
    std::erase_if(all, [&](const Playing& playing) { return Left(playing) <= Time::Tolerance; });
}

double Soundboard::Left(const Playing& playing) const
{
    double played = (playing.MayPause() ? steady : now) - playing.Begin;
    return playing.Length - (playing.Loops ? std::fmod(played, playing.Length) : played);
}

void Soundboard::Note(const std::string& name)
{
    Begun.reserve(MostNames); // asks for memory once, not in the middle of play
    if (Begun.size() == MostNames) Begun.erase(Begun.begin());
    Begun.push_back(name);
}

SoundHandle Soundboard::Play(std::string_view name, float volume, bool loops)
{
    double length = Sound::Length(name);
    if (length <= 0) return {};
    for (const Playing& twin : all)
        if (!loops && !twin.MayPause() && twin.Name == name && now - twin.Begin < Moment) return SoundHandle(twin.Id);
    Playing playing{++lastId, std::string(name), length, loops ? steady : now, loops, false, -1};
    playing.Channel = Speaker::Play(playing.Name, volume, loops);
    for (Playing& before : all) // whatever had this channel has just ended on it
        if (before.Channel == playing.Channel) before.Channel = -1;
    Note(playing.Name);
    if (loops && isPaused) Silence(playing, true);
    all.push_back(std::move(playing));
    return SoundHandle(lastId);
}

SoundHandle Soundboard::PlayTunes(std::vector<std::string> names)
{
    StopMusic();
    std::erase_if(names, [](const std::string& name) { return Sound::Length(name) <= 0; });
    if (names.empty()) return {};
    tunes = std::move(names);
    nextTune = 0;
    Playing& music = all.emplace_back(Playing{++lastId, "", 0, steady, false, true, -1});
    NextTune(music);
    if (isPaused) Silence(music, true);
    return SoundHandle(lastId);
}

void Soundboard::NextTune(Playing& music)
{
    music.Name = tunes[nextTune];
    size_t times = 0; // one that follows itself is played in one go: then no gap can be heard
    for (; times < tunes.size() && tunes[(nextTune + times) % tunes.size()] == music.Name; ++times);
    music.Begin += music.Length;
    music.Loops = times == tunes.size();
    music.Length = Sound::Length(music.Name) * (music.Loops ? 1 : double(times));
    nextTune = (nextTune + times) % tunes.size();
    Speaker::PlayMusic(music.Name, music.Loops ? 0 : int(times));
    Note(music.Name);
}

void Soundboard::Silence(const Playing& playing, bool paused)
{
    playing.IsMusic ? Speaker::PauseMusic(paused) : Speaker::Pause(playing.Channel, paused);
}

void Soundboard::StopMusic()
{
    std::erase_if(all, &Playing::IsMusic);
    Speaker::StopMusic();
}

void Soundboard::Stop(uint64_t id)
{
    auto found = std::ranges::find(all, id, &Playing::Id);
    if (found == all.end()) return;
    found->IsMusic ? Speaker::StopMusic() : Speaker::Stop(found->Channel);
    all.erase(found);
}

void Soundboard::StopNamed(std::string_view name)
{
    for (size_t i = all.size(); i-- > 0;)
        if (all[i].Name == name) Stop(all[i].Id);
}

void Soundboard::Pause(bool paused)
{
    if (isPaused == paused) return;
    isPaused = paused;
    for (Playing& playing : all)
        if (playing.MayPause())
            Silence(playing, paused);
        else if (paused)
            Speaker::Stop(std::exchange(playing.Channel, -1));
}

void Soundboard::Hide(bool isHidden)
{
    wasHidden = true;
    for (const Playing& playing : all) Silence(playing, isHidden || (isPaused && playing.MayPause()));
}

bool Soundboard::IsPlaying(std::string_view name) const
{
    return std::ranges::any_of(all, [&](const Playing& playing) { return playing.Name == name && Left(playing) > Time::Tolerance; });
}

double Soundboard::Remaining(uint64_t id) const
{
    auto found = std::ranges::find(all, id, &Playing::Id);
    return found == all.end() || Left(*found) <= Time::Tolerance ? 0 : Left(*found);
}

}
