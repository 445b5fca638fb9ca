#include "engine/sound/Soundboard.h"

#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/sound/Speaker.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Engine
{

static constexpr size_t MostNames = 100, UsualCrowd = 32; // what plays at once
static constexpr double Moment = 0.04;                    // seconds; what begins again within them would only be louder

Soundboard& Soundboard::Current()
{
    return Stage::Current()->Part<Soundboard>();
}

// Asks for memory once, not in the middle of play.
Soundboard::Soundboard() : seen(Time::RealNow())
{
    Begun.reserve(MostNames);
    all.reserve(UsualCrowd);
}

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
    if (Speaker::Step()) TellSpeaker();
}

// Tells a device that was just opened what plays: loops begin anew, and music goes on where it is. Of other sounds it plays only those that
// have just begun, like the click of the switch for the sound.
void Soundboard::TellSpeaker()
{
    constexpr double Just = 0.5;
    for (Playing& playing : all)
        if (playing.IsMusic)
        {
            double tune = Sound::Length(playing.Name), played = std::max(0.0, steady - playing.Begin);
            int times = int(std::lround(playing.Length / tune)) - int(played / tune);
            Speaker::PlayMusic(playing.Name, playing.Loops ? 0 : times, std::fmod(played, tune));
        }
        else
            playing.Channel = playing.Loops || now - playing.Begin < Just ? Speaker::Play(playing.Name, playing.Volume, playing.Loops) : -1;
}

double Soundboard::Left(const Playing& playing) const
{
    double played = (playing.MayPause() ? steady : now) - playing.Begin;
    if (!playing.Loops) return playing.Length - played;
    double left = playing.Length - std::fmod(played, playing.Length);
    return left > Time::Tolerance ? left : playing.Length; // at its seam a loop isn't over: it would be forgotten, and never stop
}

void Soundboard::Note(const std::string& name)
{
    if (Begun.size() == MostNames) Begun.erase(Begun.begin());
    Begun.push_back(name);
}

SoundHandle Soundboard::Play(std::string_view name, float volume, bool loops)
{
    if (Sound::Length(name) <= 0) return {};
    for (const Playing& twin : all)
        if (!loops && !twin.MayPause() && twin.Name == name && now - twin.Begin < Moment) return SoundHandle(twin.Id);
    Playing playing{++lastId, std::string(name), 0, loops ? steady : now, loops, false, volume};
    const std::string& way = Sound::Way(name, turns[playing.Name]++);
    playing.Length = Sound::Length(way);
    playing.Channel = Speaker::Play(way, volume, loops);
    for (Playing& before : all) // whatever had this channel has just ended on it
        if (before.Channel == playing.Channel) before.Channel = -1;
    Note(playing.Name);
    all.push_back(std::move(playing));
    return SoundHandle(lastId);
}

SoundHandle Soundboard::PlayTunes(std::vector<std::string> names, std::string first)
{
    double fade = StopMusic() ? Speaker::FadeSeconds : 0;
    std::erase_if(names, [](const std::string& name) { return Sound::Length(name) <= 0; });
    if (names.empty()) return {};
    tunes = std::move(names);
    opening = std::move(first);
    nextTune = 0;
    Playing& music = all.emplace_back(Playing{++lastId, "", 0, steady + fade, false, true});
    NextTune(music);
    return SoundHandle(lastId);
}

void Soundboard::NextTune(Playing& music)
{
    bool isOpening = !opening.empty();
    music.Name = isOpening ? std::exchange(opening, "") : tunes[nextTune];
    size_t times = 1; // one that follows itself is played in one go: then no gap can be heard
    while (!isOpening && times < tunes.size() && tunes[(nextTune + times) % tunes.size()] == music.Name) ++times;
    music.Begin += music.Length;
    music.Loops = !isOpening && times == tunes.size();
    music.Length = Sound::Length(music.Name) * (music.Loops ? 1 : double(times));
    if (!isOpening) nextTune = (nextTune + times) % tunes.size();
    LastTurn[music.Name] = ++tunesPlayed;
    Speaker::PlayMusic(music.Name, music.Loops ? 0 : int(times));
    Note(music.Name);
}

bool Soundboard::StopMusic()
{
    Speaker::StopMusic();
    return std::erase_if(all, [](const Playing& playing) { return playing.IsMusic; });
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
    isPaused = paused;
    Speaker::Rest(paused);
}

void Soundboard::Hide(bool isHidden)
{
    wasHidden = true;
    Speaker::Rest(isHidden || isPaused);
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
