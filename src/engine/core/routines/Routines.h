#pragma once

#include "engine/core/routines/RoutineFrame.h"

#include <deque>
#include <vector>

namespace Engine
{

class Component;

// A running routine: a stack of frames, and what the top one waits for.
struct RoutineTask
{
    Routine Root;
    RoutineFrame* Top = nullptr;
    Component* Runner = nullptr;
    uint32_t Serial = 1; // tells handles whether theirs is still meant: tasks are used again
    bool IsOver = true;
    int Busy = 0; // it is inside one of its own steps or tests

    WaitKind Wait = WaitKind::None;
    uint64_t Since = 0; // the frame in which the wait began
    double Due = 0;
    bool (*Test)(void* self) = nullptr;
    void* Self = nullptr;
    RoutineHandle Other;
};

// All running routines, in the order they were started.
class Routines
{
public:
    void Start(Component& runner, Routine routine, RoutineHandle& slot); // fills the slot before the first step
    void Stop(RoutineTask& task);
    void StopAll(Component& runner);

    void Step();        // those whose wait is over
    void EndFrame();    // those that waited for the end of the frame
    void DropOrphans(); // members of objects that have just gone

    size_t Count() const { return tasks.size(); }

private:
    friend class RoutineHandle;
    friend struct RoutineFrame;

    struct Failure
    {
        const RoutineTask* Task;
        uint32_t Serial;
        std::string What;
    };

    void Resume(RoutineTask& task);
    bool DropOrphans(RoutineTask& task);
    bool IsWaitOver(RoutineTask& task);
    void Fail(RoutineTask& task);
    void Sweep();

    std::vector<RoutineTask*> tasks;
    std::vector<RoutineTask*> ended; // while they are put away
    std::deque<Failure> failures;    // the latest
    bool dirty = false;              // some are over
};

}
