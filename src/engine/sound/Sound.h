#pragma once
#include <cstdint>
#include <string_view>

namespace Engine
{

// One playing of a sound. An empty handle is a sound that never began; it answers like one that is over.
class SoundHandle
{
public:
    void Stop();
    bool IsPlaying() const;   // also while everything is paused
    double Remaining() const; // seconds; for a loop those of the present round
    explicit operator bool() const { return id; }

private:
    friend class Sound;
    explicit SoundHandle(uint64_t playing) : id(playing) {}
    uint64_t id = 0;

public:
    SoundHandle() = default;
};

// All that is heard. Lengths are known and time passes without a sound device too, so whoever waits for a sound needs
// to know nothing of devices. A name that doesn't exist is logged once and plays nothing.
class Sound
{
public:
    static SoundHandle Play(std::string_view name, float volume = 1);
    static SoundHandle Loop(std::string_view name);  // ambience; the one that plays already when there is one
    static SoundHandle Music(std::string_view name); // in a loop, instead of the music before
    static SoundHandle Playlist();                   // the island's tunes in turn, instead of the music before

    static void StopNamed(std::string_view name);
    static bool IsPlaying(std::string_view name);
    static double Length(std::string_view name); // seconds; 0 when there is no such sound

    static void PauseAll();
    static void ResumeAll();
    static void SetVolume(float volume); // 0 to 1, for everything
};

}
