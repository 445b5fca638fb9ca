#include "engine/core/routines/Routines.h"
#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

namespace Engine
{

static auto& idle = *new std::vector<RoutineTask*>; // never destroyed: what it holds stays reachable

void Routines::Start(Component& runner, Routine routine, RoutineHandle& slot)
{
    if (routine.IsEmpty()) return;
    if (idle.empty()) idle.push_back(new RoutineTask);
    RoutineTask& task = *idle.back();
    idle.pop_back();

    task.Root = std::move(routine);
    task.Runner = &runner;
    task.IsOver = false;
    task.Wait = WaitKind::None;
    task.Top = task.Root.frame;
    task.Top->Task = &task;
    task.Top->Holder = &task.Root;
    ++runner.routines;
    tasks.push_back(&task);
    slot.task = &task;
    slot.serial = task.Serial;
    Resume(task);
}

void Routines::Stop(RoutineTask& task)
{
    if (task.IsOver) return;
    task.IsOver = dirty = true;
    --task.Runner->routines;
}

void Routines::StopAll(Component& runner)
{
    for (size_t i = 0; i < tasks.size(); ++i)
        if (tasks[i]->Runner == &runner) Stop(*tasks[i]);
}

// Runs it up to its next wait. Children are resumed from here, never from inside their parent's step, so that 100,000 in a
// row need no deeper stack.
void Routines::Resume(RoutineTask& task)
{
    ++task.Busy;
    while (!task.IsOver && !DropOrphans(task))
    {
        RoutineFrame* top = task.Top;
        task.Wait = WaitKind::None;
        top->Handle.resume();
        if (task.Top != top) continue; // it began a child, which starts now
        if (!top->Handle.done()) break;
        if (top->Parent)
            task.Top = top->Parent; // goes on now
        else
            Stop(task);
    }
    --task.Busy;
}

bool Routines::IsWaitOver(RoutineTask& task)
{
    if (task.IsOver || task.Since >= Time::Frame()) return false;
    switch (task.Wait)
    {
    case WaitKind::Seconds: return Time::Now() >= task.Due;
    case WaitKind::Routine: return !task.Other.IsRunning();
    case WaitKind::Test: break;
    default: return false;
    }

    if (DropOrphans(task)) return false;
    bool holds = false;
    ++task.Busy;
    try
    {
        holds = task.Test(task.Self);
    }
    catch (...)
    {
        Fail(task);
        Log::CaughtIn("test of a routine of ", task.Runner);
        Stop(task);
    }
    --task.Busy;
    return holds && !task.IsOver;
}

void Routines::Step()
{
    for (size_t i = 0; i < tasks.size(); ++i)
        if (IsWaitOver(*tasks[i])) Resume(*tasks[i]);

    // A routine that waits for another one goes on in the frame in which that ends, even if that stands behind it in the list.
    for (bool again = dirty; again;)
    {
        again = false;
        for (size_t i = 0; i < tasks.size(); ++i)
            if (tasks[i]->Wait == WaitKind::Routine && IsWaitOver(*tasks[i]))
            {
                Resume(*tasks[i]);
                again = true;
            }
    }
    Sweep();
}

void Routines::EndFrame()
{
    for (size_t i = 0, count = tasks.size(); i < count; ++i)
        if (!tasks[i]->IsOver && tasks[i]->Wait == WaitKind::EndOfFrame) Resume(*tasks[i]);
    Sweep();
}

void Routines::DropOrphans()
{
    for (size_t i = 0; i < tasks.size(); ++i) DropOrphans(*tasks[i]);
    Sweep();
}

// Drops the frames of members whose object has gone, with the children that they wait for. Whoever waited for them goes on
// in the next frame. False when there are none.
bool Routines::DropOrphans(RoutineTask& task)
{
    RoutineFrame* outermost = nullptr;
    for (RoutineFrame* frame = task.IsOver ? nullptr : task.Top; frame; frame = frame->Parent)
        if (frame->IsOrphan()) outermost = frame;
    if (!outermost) return false;
    if (outermost->Parent)
    {
        task.Top = outermost->Parent;
        outermost->Holder->Reset();
        RoutineWait::Begin(*task.Top, WaitKind::Seconds, 0);
    }
    else
        Stop(task);
    return true;
}

void Routines::Fail(RoutineTask& task)
{
    constexpr size_t Remembered = 20;
    if (failures.size() == Remembered) failures.pop_front();
    std::string what = "something that is no exception";
    try
    {
        throw;
    }
    catch (const std::exception& error)
    {
        what = error.what();
    }
    catch (...)
    {
    }
    failures.push_back({&task, task.Serial, what});
}

// Forgets those that are over. Their locals go when the list is in order again, because they may start or stop others.
void Routines::Sweep()
{
    if (!std::exchange(dirty, false)) return;
    size_t kept = 0;
    for (RoutineTask* task : tasks)
    {
        if (task->IsOver && task->Busy == 0)
        {
            ended.push_back(task);
            continue;
        }
        dirty |= task->IsOver; // stopped from inside its own step
        tasks[kept++] = task;
    }
    tasks.resize(kept);
    while (!ended.empty())
    {
        RoutineTask* task = ended.back();
        ended.pop_back();
        task->Root.Reset();
        task->Runner = nullptr;
        ++task->Serial;
        idle.push_back(task);
    }
}

}
