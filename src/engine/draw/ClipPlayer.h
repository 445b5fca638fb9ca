#pragma once
#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/draw/Clip.h"

namespace Engine
{

// Plays clips on its node and the children.
class ClipPlayer : public Component
{
public:
    void Play(std::string_view clip); // from the beginning, also when it plays already
    void Play(const Clip* clip, float from = 0);
    void Stop(); // everything stays where it is
    bool IsPlaying() const { return playing && !isOver; }

    float Speed = 1;
    float Time() const { return time; } // seconds into the clip
    Event<> Ended;                      // at the end of a clip that doesn't loop; it keeps its last values

    void Step(float seconds); // the stage does it, before the tweens

private:
    void Find(); // the children that the clip names
    void Show(float before);

    const Clip* playing = nullptr;
    std::vector<Ref<Node>> parts; // one for each track
    float time = 0;
    bool isOver = false;
};

}
