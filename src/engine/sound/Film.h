#pragma once
#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/sound/Sound.h"
#include <string>
#include <vector>

namespace Engine
{

class Image;
class Label;

// A short film: one picture after the other, each with a caption and a sound. It fills its node.
class Film : public Component
{
public:
    struct Shot
    {
        float Seconds;
        std::string Picture; // the name of a sprite; empty: the one before stays
        std::string Caption;
        std::string Sound;
    };

    void Play(); // from the start, or from where it was paused
    void Pause();
    bool IsPlaying() const { return isPlaying; }
    Event<> Over; // once, after the last shot

    std::vector<Shot> Shots;

    void OnFrame() override;

private:
    bool isPlaying = false;
};

}
