#pragma once

#include <string>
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

bool GetVolume(); // on, until somebody switches it off

// Keeps the switch on the device. With music: when it goes on, the music of the present place begins if none is playing.
void SetVolume(bool on, bool shouldPlayMusic);
void RestoreVolume(bool shouldPlayMusic);               // as it was kept
void SetTemporaryVolume(bool on, bool shouldPlayMusic); // without keeping it

void SetMusic(MusicLocation location);

// The tunes of those who visit the island. Whoever comes or goes is heard at once, and who stays takes turns with the island's own.
void SetGuests(const std::vector<std::string>& tunes);

}
