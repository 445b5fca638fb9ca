#pragma once
#include <string>

namespace Engine
{

// The sound device. Without one, or when a file can't be played, all of this does nothing.
class Speaker
{
public:
    static void Open();
    static void Close();

    // A sound that the build has made. Effects lie on channels; -1 is none.
    static int Play(const std::string& name, float volume, bool loops);
    static void Stop(int channel); // fades: what is cut in the middle clicks
    static void Pause(int channel, bool paused);

    static constexpr double FadeSeconds = 0.6;                 // of music that is stopped
    static void PlayMusic(const std::string& name, int times); // 0: for ever. Waits until the music before has ended or faded
    static void StopMusic();
    static void Step(); // each frame
    static void PauseMusic(bool paused);

    static void SetVolume(float volume);
};

}
