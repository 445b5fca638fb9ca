#include "ui/device/AudioUtil.h"

#include "engine/core/Stage.h"
#include "engine/device/Preferences.h"
#include "engine/sound/Sound.h"

#include <algorithm>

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
    std::vector<std::string> Guests;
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

void RestoreVolume(bool shouldPlayMusic)
{
    SetVolume(GetVolume(), shouldPlayMusic);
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
    default: return Sound::Playlist(Current().Guests);
    }
}

static std::string FirstOf(const std::vector<std::string>& tunes, const std::vector<std::string>& without)
{
    auto found = std::ranges::find_if(tunes, [&](const std::string& tune) { return !std::ranges::count(without, tune); });
    return found == tunes.end() ? "" : *found;
}

void SetGuests(std::span<const std::string_view> guests)
{
    Music& music = Current();
    if (std::ranges::equal(guests, music.Guests)) return;
    const std::vector<std::string> tunes(guests.begin(), guests.end());
    std::string heard = FirstOf(tunes, music.Guests);
    if (heard.empty()) heard = FirstOf(music.Guests, tunes); // nobody has come, so somebody has left: their tune is the farewell
    music.Guests = tunes;
    if (music.CurrentLocation == DEFAULT && music.IsPlaying) Sound::Playlist(tunes, heard);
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
