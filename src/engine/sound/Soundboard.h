#pragma once

#include "engine/sound/Sound.h"

#include <map>
#include <string>
#include <vector>

namespace Engine
{

// What plays on a stage, and for how long: counted by the stage's clock, whether anybody hears it or not.
class Soundboard
{
public:
    static Soundboard& Current(); // the stage's
    Soundboard();
    ~Soundboard();

    void Step();              // each frame: forgets what is over, and goes on in the playlist
    void Hide(bool isHidden); // with the whole program: nothing is heard, and no time passes

    SoundHandle Play(std::string_view name, float volume, bool loops);
    SoundHandle PlayTunes(std::vector<std::string> names, std::string opening = ""); // in turn, again and again; the opening once
    bool StopMusic();                                                                // false when there was none
    void StopNamed(std::string_view name);
    void Stop(uint64_t id);
    void Pause(bool paused);

    bool IsPlaying(std::string_view name) const;
    double Remaining(uint64_t id) const; // 0 when it is over

    std::vector<std::string> Begun;           // names of sounds that have begun, for Stage::Sounds
    std::map<std::string, uint64_t> LastTurn; // of each tune: the higher, the later

private:
    struct Playing
    {
        uint64_t Id;
        std::string Name;
        double Length, Begin;
        bool Loops, IsMusic;
        float Volume = 1;
        int Channel = -1;

        bool MayPause() const { return Loops || IsMusic; }
    };
    double Left(const Playing& playing) const;
    void TellSpeaker();
    void NextTune(Playing& music);
    void Note(const std::string& name);

    std::vector<Playing> all;
    std::map<std::string, size_t, std::less<>> turns; // of sounds that are played in several ways
    std::vector<std::string> tunes;
    std::string opening;
    size_t nextTune = 0;
    uint64_t tunesPlayed = 0;
    uint64_t lastId = 0;
    double now = 0, steady = 0; // the time of effects, and that of loops and music, which stands still while they pause
    double seen;
    bool isPaused = false, wasHidden = false;
};

}
