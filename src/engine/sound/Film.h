#pragma once
#include "engine/core/Component.h"
#include "engine/core/Event.h"
#include "engine/sound/Sound.h"
#include <string>
#include <vector>

namespace Engine
{

class Image;
class Label;
struct Sprite;

// A short film: one picture after the other, each with a caption and a sound. The scene gives it an image and a label to
// show them on; Shots and both are set before it plays.
class Film : public Component
{
public:
    struct Shot
    {
        float Seconds;
        Sprite* Picture = nullptr; // null: the one before stays
        std::string Caption;
        std::string Sound;
    };
    std::vector<Shot> Shots;
    Image* Screen = nullptr;
    Label* Caption = nullptr;

    void Play();  // on from where it was paused; from the start when it is over
    void Pause(); // its sound ends
    bool IsPlaying() const { return isPlaying; }
    Event<> Over; // after the last shot

    void OnFrame() override;

private:
    void Begin(size_t next);
    void Fade();

    size_t shot = size_t(-1);
    float time = 0; // of this shot
    bool isPlaying = false;
    SoundHandle sound;
};

}
