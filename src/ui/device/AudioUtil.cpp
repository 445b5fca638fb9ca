#include "ui/device/AudioUtil.h"

#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/sound/Sound.h"

namespace ThornwakeIsland::AudioUtil
{

using namespace Engine;

static constexpr const char* SoundPrefs = "sound_toggle"; // 1 or 0

namespace
{

struct Music
{
    MusicLocation CurrentLocation = DEFAULT;
    bool IsPlaying = false;
};

}

static Music& Current()
{
    return Stage::Current()->Part<Music>();
}

bool GetVolume()
{
    return Preferences::GetInt(SoundPrefs, 1) == 1;
}

void SetVolume(bool on, bool shouldPlayMusic)
{
    Preferences::Set(SoundPrefs, int(on));
    SetTemporaryVolume(on, shouldPlayMusic);
    Preferences::Save();
}

void SetTemporaryVolume(bool on, bool shouldPlayMusic)
{
    Sound::SetVolume(on ? 1 : 0);
    if (!on) return Sound::PauseAll();
    Sound::ResumeAll();
    if (shouldPlayMusic) SetMusic(Current().CurrentLocation);
}

static SoundHandle Play(MusicLocation location)
{
    switch (location)
    {
    case WINTER_GARDEN: Sound::Loop("ambient_winter_chimes"); return Sound::Music("ambient_winter");
    case GARDEN: return Sound::Music("ambient_garden");
    default: return Sound::Playlist();
    }
}

void SetMusic(MusicLocation location)
{
    Music& music = Current();
    if (location == music.CurrentLocation && music.IsPlaying) return;
    if (music.CurrentLocation == WINTER_GARDEN) Sound::StopNamed("ambient_winter_chimes");
    music.CurrentLocation = location;
    music.IsPlaying = bool(Play(location));
}

}
