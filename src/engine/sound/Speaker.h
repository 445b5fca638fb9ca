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
    static void Stop(int channel);
    static void Pause(int channel, bool paused);

    static void PlayMusic(const std::string& name, int times); // 0: for ever
    static void StopMusic();
    static void PauseMusic(bool paused);

    static void SetVolume(float volume);
};

}
