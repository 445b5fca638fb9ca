#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"
#include "engine/draw/clips/Clip.h"

namespace Engine
{

class CanvasGroup;
class Graphic;

// Plays clips on its node and the children. It stands still while it is hidden.
class ClipPlayer : public Component
{
public:
    void Play(std::string_view clip); // from the beginning, also when it plays already
    void Play(const Clip* clip, float from = 0);
    void Stop(); // everything stays where it is
    bool IsPlaying() const { return clip && !isOver; }

    float Speed = 1;
    float Length() const { return clip ? clip->Seconds() : 0; }
    Event<> Moved; // something has been changed by the clip; each frame while it plays
    Event<> Ended; // a clip that doesn't loop is over; it keeps its last values

    void OnEnable() override;
    void OnDisable() override;

    static void StepAll(); // the frame's motion step, before the tweens

protected:
    virtual void Step(float seconds);
    bool IsRound() const { return isOver || rounds > 0; } // the clip was played to its end, at least once

private:
    struct Part // whom a track moves
    {
        Ref<Node> Child;
        Engine::Graphic* Graphic = nullptr;
        CanvasGroup* Group = nullptr;
    };
    void Show();
    void Call(float after, float upTo);

    const Clip* clip = nullptr;
    std::vector<Part> parts;
    float time = 0;
    int rounds = 0;
    bool isOver = false;
    uint64_t began = 0; // the frame; it moves from the next on
};

}
