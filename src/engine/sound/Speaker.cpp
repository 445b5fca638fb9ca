#include "engine/sound/Speaker.h"

#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/device/Worker.h"
#include "engine/draw/pictures/Assets.h"

#include <SDL.h>
#include <SDL_mixer.h>
#include <array>
#include <atomic>
#include <map>
#include <utility>

// Whatever takes longer than a moment is done on the sounds' own thread, one after the other: opening and closing the device,
// reading and unpacking.
// The main thread speaks to the mixer only while a device is open.
namespace Engine
{

static constexpr int EffectFade = 200, MusicFade = int(Speaker::FadeSeconds * 1000); // milliseconds

static bool isOpen = false;
static bool isNew = false; // open, but Step hasn't said so yet: then Soundboard begins all that plays

static std::string FileOf(const std::string& name)
{
    return Assets::Path("sounds/" + name + ".ogg");
}

static int Level(float volume)
{
    return int(volume * MIX_MAX_VOLUME + 0.5f);
}

// ---- Effects ----

struct Effect
{
    Mix_Chunk* Chunk = nullptr; // none when its file can't be played
    Task Unpacking;
};
static auto& effects = *new std::map<std::string, Effect>;

// What a channel shall play as soon as it is unpacked. That may be slow: a click that comes late is worse than none.
struct Order
{
    Effect* What = nullptr;
    float Volume = 1;
    bool Loops = false;
    double Since = 0;

    bool IsLate() const { return !Loops && Time::RealNow() - Since > 0.5; }
};
static std::array<Order, 32> orders; // more at once is noise

static void BeginOrders()
{
    for (int channel = 0; channel < int(orders.size()); ++channel)
    {
        Order& order = orders[size_t(channel)];
        if (!isOpen || !order.What || !order.What->Unpacking.IsDone()) continue;
        if (order.What->Chunk && !order.IsLate() && Mix_PlayChannel(channel, order.What->Chunk, order.Loops ? -1 : 0) == channel)
            Mix_Volume(channel, Level(order.Volume));
        order = {};
    }
}

static bool IsHeard(const Effect& effect)
{
    for (int channel = 0; channel < int(orders.size()); ++channel)
        if (orders[size_t(channel)].What == &effect || (Mix_Playing(channel) && Mix_GetChunk(channel) == effect.Chunk)) return true;
    return false;
}

// Short ones stay: all together a few megabytes. A long one has as many for itself.
static void ForgetLongEffects()
{
    constexpr uint32_t Long = 512 * 1024; // bytes: three seconds
    std::erase_if(effects,
                  [](const auto& entry)
                  {
                      const Effect& effect = entry.second;
                      if (!effect.Unpacking.IsDone() || !effect.Chunk || effect.Chunk->alen < Long || IsHeard(effect)) return false;
                      Mix_FreeChunk(effect.Chunk);
                      return true;
                  });
}

int Speaker::Play(const std::string& name, float volume, bool loops)
{
    if (!isOpen || isNew) return -1;
    int channel = 0;
    while (channel < int(orders.size()) && (orders[size_t(channel)].What || Mix_Playing(channel))) ++channel;
    if (channel == int(orders.size())) return -1;
    if (!effects.contains(name))
    {
        ForgetLongEffects();
        auto unpack = [name, &effect = effects[name]]
        {
            effect.Chunk = Mix_LoadWAV(FileOf(name).c_str());
            if (!effect.Chunk) Log::Error("can't play " + name + ": " + Mix_GetError());
        };
        effects[name].Unpacking = Worker::RunForSound(unpack, &BeginOrders);
    }
    orders[size_t(channel)] = {&effects[name], volume, loops, Time::RealNow()};
    BeginOrders();
    return channel;
}

void Speaker::Stop(int channel)
{
    if (!isOpen || channel < 0) return;
    orders[size_t(channel)] = {};
    Mix_FadeOutChannel(channel, EffectFade);
}

// ---- Music ----

struct Tune
{
    std::string Name;
    int Times = 0;
    double From = 0;
};
static auto& nextTune = *new Tune; // waits for the end of the present one
static bool isMusicWanted = false;
static Task beginning;

static Mix_Music* music = nullptr; // only for the sounds' thread

static void BeginTune(const Tune& tune)
{
    if (music) Mix_FreeMusic(music);
    music = Mix_LoadMUS(FileOf(tune.Name).c_str());
    if (!music || Mix_FadeInMusicPos(music, tune.Times ? tune.Times : -1, tune.From > 0 ? MusicFade : 0, tune.From) != 0)
        Log::Error("can't play " + tune.Name + ": " + Mix_GetError());
}

static void BeginNextTune()
{
    if (!isOpen || nextTune.Name.empty() || !beginning.IsDone() || Mix_PlayingMusic()) return;
    auto stopAgain = [] // if other music, or none, was wanted meanwhile
    {
        if (isOpen && (!isMusicWanted || !nextTune.Name.empty())) Mix_FadeOutMusic(MusicFade);
    };
    beginning = Worker::RunForSound([tune = std::exchange(nextTune, {})] { BeginTune(tune); }, stopAgain);
}

void Speaker::PlayMusic(const std::string& name, int times, double from)
{
    if (!isOpen || isNew) return;
    nextTune = {name, times, from};
    isMusicWanted = true;
    BeginNextTune();
}

void Speaker::StopMusic()
{
    nextTune = {};
    isMusicWanted = false;
    if (isOpen) Mix_FadeOutMusic(MusicFade);
}

// ---- The device ----

static bool isUsed = false, isResting = false;
static float loudness = 1;
static Task change; // it is being opened or closed

static std::string failure;              // the last opening's; empty when it went well
static double nextTry = 0, patience = 1; // seconds. A system without any device is asked less and less often
static std::atomic<bool> hasGone = false, hasCome = false;

// Called by the system, on threads of its own.
static int Listen(void*, SDL_Event* event)
{
    if (event->type == SDL_AUDIODEVICEREMOVED && !event->adevice.iscapture) hasGone = true;
    if (event->type == SDL_AUDIODEVICEADDED && !event->adevice.iscapture) hasCome = true;
    return 0;
}

static void OpenDevice()
{
    if (SDL_WasInit(SDL_INIT_AUDIO)) SDL_QuitSubSystem(SDL_INIT_AUDIO); // a sound server that began anew isn't found otherwise
    bool isGood = SDL_InitSubSystem(SDL_INIT_AUDIO) == 0 && Mix_OpenAudioDevice(44100, AUDIO_S16SYS, 2, 1024, nullptr, 0) == 0;
    failure = isGood ? "" : SDL_GetError();
    if (isGood) Mix_AllocateChannels(int(orders.size()));
}

static void CloseDevice()
{
    if (Mix_FadeOutChannel(-1, EffectFade) + Mix_FadeOutMusic(EffectFade)) SDL_Delay(EffectFade);
    if (music) Mix_FreeMusic(std::exchange(music, nullptr));
    Mix_CloseAudio();
    SDL_QuitSubSystem(SDL_INIT_AUDIO);
}

static void HasOpened()
{
    hasGone = hasCome = false; // opening tells of all that are there
    isOpen = isNew = failure.empty();
    if (isOpen)
    {
        patience = 1;
        return Speaker::SetVolume(loudness);
    }
    if (patience == 1) Log::Info("no sound device: " + failure);
    nextTry = Time::RealNow() + patience;
    patience *= 2;
}

static void GiveBack()
{
    isOpen = isNew = false;
    orders = {};
    nextTune = {};
    change = Worker::RunForSound(&CloseDevice);
}

static void OpenOrClose()
{
    bool isDue = isUsed && !isResting && loudness > 0;
    if (!change.IsDone() || isOpen == isDue) return;
    if (!isDue) return GiveBack();
    if (Time::RealNow() >= nextTry) change = Worker::RunForSound(&OpenDevice, &HasOpened);
}

void Speaker::Open()
{
    SDL_AddEventWatch(&Listen, nullptr);
    isUsed = true;
    OpenOrClose();
}

void Speaker::Close()
{
    SDL_DelEventWatch(&Listen, nullptr);
    isUsed = false;
    if (isOpen) Mix_HaltChannel(-1), Mix_HaltMusic(); // who quits doesn't wait for fades
    do {
        OpenOrClose();
        Worker::FinishAll();
    } while (isOpen); // it was just opening
}

void Speaker::Rest(bool resting)
{
    isResting = resting;
    OpenOrClose();
}

bool Speaker::Step()
{
    if (hasGone.exchange(false) && isOpen)
    {
        GiveBack();
        nextTry = Time::RealNow() + 1; // a sound server that begins anew needs a moment
    }
    if (hasCome.exchange(false)) nextTry = 0;
    OpenOrClose();
    BeginNextTune();
    return std::exchange(isNew, false);
}

void Speaker::SetVolume(float volume)
{
    loudness = volume;
    if (!isOpen || volume <= 0) return; // silence comes with the end of the device, and fades
    Mix_MasterVolume(Level(volume));
    Mix_VolumeMusic(Level(volume));
}

}
