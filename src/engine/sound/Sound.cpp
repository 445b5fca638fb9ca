#include "engine/sound/Sound.h"

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/sound/Soundboard.h"
#include "engine/sound/Speaker.h"

#include <algorithm>
#include <map>
#include <sstream>

namespace Engine
{

// What the build has noted of all sounds: their lengths in seconds, and the playlist.
struct Repertoire
{
    std::map<std::string, double, std::less<>> Lengths;
    std::vector<std::string> Playlist;
    std::map<std::string, std::vector<std::string>, std::less<>> Ways; // of each sound; most have one

    Repertoire()
    {
        std::istringstream table(Assets::Text("sounds/sounds.txt"));
        for (std::string line, name; std::getline(table, line);)
        {
            std::istringstream words(line);
            words >> name;
            if (name == "playlist")
                while (words >> name) Playlist.push_back(name);
            else
                words >> Lengths[name];
        }
        for (const auto& [name, length] : Lengths)
        {
            std::vector<std::string>& ways = Ways[name] = {name};
            for (std::string way = name + "_b"; Lengths.contains(way); ++way.back()) ways.push_back(way);
        }
    }
};
static Repertoire& Known()
{
    static Repertoire known;
    return known;
}

void SoundHandle::Stop()
{
    if (id && Stage::Current()) Soundboard::Current().Stop(id);
}

bool SoundHandle::IsPlaying() const
{
    return Remaining() > 0;
}

double SoundHandle::Remaining() const
{
    return id && Stage::Current() ? Soundboard::Current().Remaining(id) : 0;
}

SoundHandle Sound::Play(std::string_view name, float volume)
{
    return Soundboard::Current().Play(name, volume, false);
}

SoundHandle Sound::Loop(std::string_view name, float volume)
{
    return Soundboard::Current().Play(name, volume, true);
}

SoundHandle Sound::Music(std::string_view name)
{
    return Soundboard::Current().PlayTunes({std::string(name)});
}

// Begins with the tune that was played longest ago: so players who often stop the music still hear all tunes.
SoundHandle Sound::Playlist(const std::vector<std::string>& visitors, std::string opening)
{
    std::vector<std::string> guests = visitors;
    auto lastTurn = [](const std::string& tune) { return Soundboard::Current().LastTurn[tune]; };
    std::vector<std::string> own = Known().Playlist;
    std::ranges::rotate(own, std::ranges::min_element(own, {}, lastTurn));
    std::ranges::stable_sort(guests, {}, lastTurn);
    if (opening.empty() && !guests.empty() && lastTurn(guests[0]) <= lastTurn(own[0])) opening = guests[0];
    std::ranges::stable_partition(guests, [&](const std::string& tune) { return tune != opening; }); // the opening one comes last

    std::vector<std::string> tunes;
    size_t guest = 0;
    for (size_t i = 0; i < own.size(); ++i)
    {
        tunes.push_back(own[i]);
        bool isLast = i + 1 == own.size() || own[i + 1] != own[i]; // of several times the same tune
        if (isLast && !guests.empty()) tunes.push_back(guests[guest++ % guests.size()]);
    }
    return Soundboard::Current().PlayTunes(std::move(tunes), std::move(opening));
}

const std::string& Sound::Way(std::string_view name, size_t turn)
{
    const std::vector<std::string>& ways = Known().Ways.find(name)->second;
    return ways[turn % ways.size()];
}

void Sound::StopNamed(std::string_view name)
{
    Soundboard::Current().StopNamed(name);
}

bool Sound::IsPlaying(std::string_view name)
{
    return Soundboard::Current().IsPlaying(name);
}

double Sound::Length(std::string_view name)
{
    auto& lengths = Known().Lengths;
    auto found = lengths.find(name);
    if (found == lengths.end())
    {
        Log::Error("no sound " + std::string(name));
        found = lengths.emplace(name, 0).first; // said once
    }
    return found->second;
}

void Sound::PauseAll()
{
    Soundboard::Current().Pause(true);
}

void Sound::ResumeAll()
{
    Soundboard::Current().Pause(false);
}

void Sound::SetVolume(float volume)
{
    Speaker::SetVolume(std::clamp(volume, 0.0f, 1.0f));
}

}
