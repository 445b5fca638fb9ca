#pragma once
#include "engine/core/Node.h"
#include "engine/sound/Sound.h"
#include <string>

namespace Engine
{

// A sound that belongs to a node, and ends when the node is hidden.
class SoundSource : public Component
{
public:
    SoundSource(std::string clip = "") : Clip(std::move(clip)) {}

    void Play(); // from the start
    void Stop();
    bool IsPlaying() const { return playing.IsPlaying(); }
    double Length() const { return Sound::Length(Clip); }
    void PlayOnce(std::string_view clip); // beside the source's own, to its end

    std::string Clip;
    bool Loop = false;
    float Volume = 1;

    void OnDisable() override { Stop(); }

private:
    SoundHandle playing;
};

}
