#include "engine/sound/Speaker.h"
#include "engine/core/Log.h"
#include "engine/draw/pictures/Assets.h"
#include <SDL.h>
#include <SDL_mixer.h>
#include <map>
#include <utility>

namespace Engine
{

static constexpr int Channels = 32; // more at once is noise

static bool isOpen = false;
static float loudness = 1;
static std::map<std::string, Mix_Chunk*> effects; // stay in memory: all together a few megabytes
static Mix_Music* music = nullptr;
static std::string nextMusic; // waits for the end of the present one
static int nextTimes = 0;

static std::string FileOf(const std::string& name)
{
    return Assets::Path("sounds/" + name + ".ogg");
}

static int Level(float volume)
{
    return int(volume * MIX_MAX_VOLUME + 0.5f);
}

void Speaker::Open()
{
    if (isOpen) return;
    if (SDL_InitSubSystem(SDL_INIT_AUDIO) != 0 || Mix_OpenAudio(44100, AUDIO_S16SYS, 2, 1024) != 0)
    {
        Log::Info(std::string("no sound device: ") + SDL_GetError());
        return;
    }
    isOpen = true;
    Mix_AllocateChannels(Channels);
    SetVolume(loudness);
}

void Speaker::Close()
{
    if (!isOpen) return;
    isOpen = false;
    Mix_HaltChannel(-1);
    Mix_HaltMusic();
    if (music) Mix_FreeMusic(std::exchange(music, nullptr));
    for (auto& [name, chunk] : effects) Mix_FreeChunk(chunk);
    effects.clear();
    Mix_CloseAudio();
    Mix_Quit();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

int Speaker::Play(const std::string& name, float volume, bool loops)
{
    if (!isOpen) return -1;
    auto [place, isNew] = effects.try_emplace(name);
    if (isNew && !(place->second = Mix_LoadWAV(FileOf(name).c_str()))) Log::Error("can't play " + name + ": " + Mix_GetError());
    int channel = place->second ? Mix_PlayChannel(-1, place->second, loops ? -1 : 0) : -1;
    if (channel >= 0) Mix_Volume(channel, Level(volume));
    return channel;
}

void Speaker::Stop(int channel)
{
    constexpr int Milliseconds = 200;
    if (isOpen && channel >= 0) Mix_Paused(channel) ? Mix_HaltChannel(channel) : Mix_FadeOutChannel(channel, Milliseconds);
}

void Speaker::Pause(int channel, bool paused)
{
    if (isOpen && channel >= 0) paused ? Mix_Pause(channel) : Mix_Resume(channel);
}

void Speaker::PlayMusic(const std::string& name, int times)
{
    nextMusic = name;
    nextTimes = times;
    Step();
}

void Speaker::Step()
{
    if (!isOpen || nextMusic.empty() || Mix_PlayingMusic()) return;
    if (music) Mix_FreeMusic(music);
    std::string name = std::exchange(nextMusic, "");
    music = Mix_LoadMUS(FileOf(name).c_str());
    if (!music || Mix_PlayMusic(music, nextTimes ? nextTimes : -1) != 0) Log::Error("can't play " + name + ": " + Mix_GetError());
}

void Speaker::StopMusic()
{
    nextMusic.clear();
    if (isOpen && music) Mix_PausedMusic() ? Mix_HaltMusic() : Mix_FadeOutMusic(int(FadeSeconds * 1000));
}

void Speaker::PauseMusic(bool paused)
{
    if (isOpen) paused ? Mix_PauseMusic() : Mix_ResumeMusic();
}

void Speaker::SetVolume(float volume)
{
    loudness = volume;
    if (!isOpen) return;
    Mix_MasterVolume(Level(volume));
    Mix_VolumeMusic(Level(volume));
}

}
