#include "engine/sound/Sound.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/sound/Soundboard.h"
#include "engine/sound/Speaker.h"
#include <map>
#include <sstream>

namespace Engine
{

// What the build played: lengths in seconds, and the playlist.
struct Repertoire
{
    std::map<std::string, double, std::less<>> Lengths;
    std::vector<std::string> Playlist;

    Repertoire()
    {
        std::istringstream table(Assets::Text("sounds.txt"));
        for (std::string line, name; std::getline(table, line);)
        {
            std::istringstream words(line);
            words >> name;
            if (name == "playlist")
                while (words >> name) Playlist.push_back(name);
            else
                words >> Lengths[name];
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

SoundHandle Sound::Playlist()
{
    return Soundboard::Current().PlayTunes(Known().Playlist);
}

void Sound::StopMusic()
{
    Soundboard::Current().StopMusic();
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
