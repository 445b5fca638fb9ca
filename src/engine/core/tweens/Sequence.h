#pragma once

#include "engine/core/tweens/Tween.h"

namespace Engine
{

// Tweens and calls on one time line, which is itself a tween. Its parts belong to it from the frame they were made in.
// They run until the whole sequence ends; killing the tweens of another target takes only that target's parts out.
class Sequence : public Tween
{
public:
    using Tween::Tween;

    Sequence Append(Tween part);                        // after everything so far
    Sequence Join(Tween part);                          // together with the part before
    Sequence Insert(float at, Tween part);              // at a time of its own
    Sequence Interval(float seconds);                   // nothing for a while, after everything so far
    template<class... F> Sequence Call(F&&... function) // after everything so far; an owner may be named, as in OnEnd
    {
        AddCall(Action<>(std::forward<F>(function)...));
        return *this;
    }

private:
    void AddCall(Action<> call);
};

}
