#pragma once
#include "engine/core/routines/Waits.h"
#include <string>
#include <string_view>
#include <vector>

namespace Engine
{

// One playing of a sound. An empty handle is a sound that never began; it answers like one that is over.
class SoundHandle
{
public:
    SoundHandle() = default;

    void Stop();
    bool IsPlaying() const;
    double Remaining() const; // seconds; of a loop, until it begins anew
    explicit operator bool() const { return id; }

private:
    friend class Soundboard;
    explicit SoundHandle(uint64_t playing) : id(playing) {}
    uint64_t id = 0;
};

// All that is heard. Lengths are known and time passes without a sound device too, so whoever waits for a sound needs to
// know nothing of devices. A name that doesn't exist is logged once, and nothing plays.
class Sound
{
public:
    static SoundHandle Play(std::string_view name, float volume = 1); // twice at the same moment is heard once
    static SoundHandle Loop(std::string_view name, float volume = 1); // ambience, until somebody stops it

    // Music takes the place of the music before. The playlist stands in assets/sounds/, beside its tunes.
    static SoundHandle Music(std::string_view name); // again and again
    // The island's own tunes and one of the guests' after each. One may open. The handle stands for whichever plays.
    static SoundHandle Playlist(const std::vector<std::string>& guests = {}, std::string opening = "");

    static void StopNamed(std::string_view name);
    static bool IsPlaying(std::string_view name);
    static double Length(std::string_view name); // seconds; 0 when there is no such sound

    // What is heard often is played in several ways, which take turns: "name", "name_b", "name_c".
    static const std::string& Way(std::string_view name, size_t turn);

    // Music and loops stand still. Other sounds only fall silent and end when they would have, so that nobody waits for
    // them in vain.
    static void PauseAll();
    static void ResumeAll();
    static void SetVolume(float volume); // 0 to 1, for everything
};

// For routines: goes on when the sound has played out or was stopped.
inline auto Ended(SoundHandle sound)
{
    return Until([sound] { return !sound.IsPlaying(); });
}

}
