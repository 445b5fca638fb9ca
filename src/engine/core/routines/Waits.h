#pragma once

#include "engine/core/routines/RoutineFrame.h"

#include <concepts>

// What a routine can wait for, behind co_await. Beside these: another Routine, which is then its child, and the handle of
// a running one.
namespace Engine
{

// Until a moment of play, or a step of the frame.
struct TimeWait : RoutineWait
{
    WaitKind Kind;
    double Seconds;

    template<class P> void await_suspend(std::coroutine_handle<P> waiting) const { Begin(waiting.promise(), Kind, Seconds); }
};

// Until a test holds. The test lives in the frame of the waiting routine.
template<class Test> struct TestWait : RoutineWait
{
    Test Holds;

    template<class P> void await_suspend(std::coroutine_handle<P> waiting)
    {
        Begin(waiting.promise(), [](void* self) { return bool(static_cast<TestWait*>(self)->Holds()); }, this);
    }
};

// Seconds of play. 0 or less: the next frame.
inline TimeWait Wait(float seconds)
{
    return {{}, WaitKind::Seconds, seconds};
}

inline TimeWait NextFrame()
{
    return Wait(0);
}

// The last step of this frame, after the picture is drawn.
inline TimeWait EndOfFrame()
{
    return {{}, WaitKind::EndOfFrame, 0};
}

// Asked once a frame, from the next frame on.
template<class Test> TestWait<Test> Until(Test test)
{
    return {{}, std::move(test)};
}

template<class Test> auto While(Test test)
{
    return Until([test = std::move(test)]() mutable { return !test(); });
}

// For whatever knows whether it still runs: tweens, sounds, loading scenes.
template<class Handle>
    requires requires(const Handle& handle) {
        { handle.IsRunning() } -> std::same_as<bool>;
    }
auto Ended(Handle handle)
{
    return Until([handle] { return !handle.IsRunning(); });
}

}
