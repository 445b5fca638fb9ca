#pragma once

#include <initializer_list>
#include <span>
#include <string>
#include <string_view>
#include <vector>

// The player's one switch for everything that is heard, and the music for where the player is.
namespace ThornwakeIsland::AudioUtil
{

enum MusicLocation
{
    DEFAULT, // the island
    GARDEN,
    WINTER_GARDEN
};

bool GetVolume(); // true until the player switches the sound off

// Switches all sound, and remembers that on this device. With shouldPlayMusic, the music of the
// present place starts, too, if none is playing.
void SetVolume(bool on, bool shouldPlayMusic);
void RestoreVolume(bool shouldPlayMusic);               // as this device remembers it
void SetTemporaryVolume(bool on, bool shouldPlayMusic); // without remembering it

void SetMusic(MusicLocation location);

// The tunes of the island's guests: the mail ship, pirates, seasons. When one comes or goes, its
// tune is heard at once; while it stays, it takes turns with the island's own.
void SetGuests(std::span<const std::string_view> tunes);
inline void SetGuests(std::initializer_list<std::string_view> tunes)
{
    SetGuests(std::span(tunes.begin(), tunes.size()));
}

}
