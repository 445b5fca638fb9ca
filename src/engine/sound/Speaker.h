#pragma once

#include <string>

namespace Engine
{

// The sound device, and what is played on it. Sounds are unpacked beside the frame, and begin as soon as that is done.
// Without a device, or when a file can't be played, all of this does nothing.
class Speaker
{
public:
    static void Open();  // the program may be heard. Tests and scripts never ask for that
    static void Close(); // at its end

    // Nothing will be heard for a while: the device is given back, so that it can sleep.
    static void Rest(bool isResting);
    static void SetVolume(float volume); // 0 is a rest, too

    // To be called each frame. Answers true when the device has to be told what plays: when it was opened for
    // the first time, came back, or after each rest.
    static bool Step();

    // A sound that the build has made. Effects lie on channels; -1 is none.
    static int Play(const std::string& name, float volume, bool loops);
    static void Stop(int channel); // fades: what is cut in the middle clicks

    // Waits until the music before has ended or faded. Plays so many times, or for ever (0), at first from that second on.
    static void PlayMusic(const std::string& name, int times, double from = 0);
    static void StopMusic();
    static constexpr double FadeSeconds = 0.6; // of music that is stopped
};

}
