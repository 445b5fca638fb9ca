#include "engine/core/Routine.h"
#include "engine/core/Log.h"
#include "engine/core/Node.h"
#include "engine/core/Stage.h"

namespace Engine
{
// Frames of equal size are used again. Under the address sanitizer they aren't, so that it sees a late access.
#if __has_feature(address_sanitizer)
void* RoutineFrame::operator new(size_t size)
{
    return ::operator new(size);
}
void RoutineFrame::operator delete(void* p, size_t)
{
    ::operator delete(p);
}
#else
static void* idle[64];
void* RoutineFrame::operator new(size_t size)
{
    size_t box = (size + 63) / 64;
    if (box >= 64) return ::operator new(size);
    if (void* p = idle[box])
    {
        idle[box] = *static_cast<void**>(p);
        return p;
    }
    return ::operator new(box * 64);
}
void RoutineFrame::operator delete(void* p, size_t size)
{
    size_t box = (size + 63) / 64;
    if (box >= 64) return ::operator delete(p);
    *static_cast<void**>(p) = idle[box];
    idle[box] = p;
}
#endif

void Routine::Reset()
{
    if (frame) std::exchange(frame, nullptr)->handle.destroy();
}

void RoutineFrame::unhandled_exception()
{
    Log::CaughtIn("routine of ", owner.Get());
}

void Pause::Set(RoutineFrame& f, WaitKind kind, double seconds, bool (*test)(void*), void* data)
{
    RoutineTask& t = *f.task;
    t.wait = kind;
    t.since = Time::Frame();
    t.due = Time::Now() + seconds - Time::Tolerance;
    t.test = test;
    t.data = data;
}
void Other::Set(RoutineFrame& f)
{
    Pause::Set(f, WaitKind::Task, 0, nullptr, nullptr);
    f.task->other = handle;
}
void Child::Push(RoutineFrame& parent)
{
    RoutineFrame& f = *routine.frame;
    f.parent = &parent;
    f.task = parent.task;
    f.holder = &routine;
    f.task->top = &f;
}

bool RoutineHandle::IsRunning() const
{
    return task && task->serial == serial && !task->stopped;
}
void RoutineHandle::Stop()
{
    if (IsRunning()) Stage::Current()->routines.Stop(*task);
}

// ---- the scheduler ----
static auto& idleTasks = *new std::vector<RoutineTask*>;
void Routines::Start(Component& runner, Routine routine, RoutineHandle& slot)
{
    if (IsOrphan(routine)) return;
    RoutineTask* t;
    if (idleTasks.empty())
        t = new RoutineTask;
    else
    {
        t = idleTasks.back();
        idleTasks.pop_back();
    }
    t->root = std::move(routine);
    t->runner = &runner;
    ++runner.routines;
    t->stopped = false;
    t->top = t->root.frame;
    t->top->task = t;
    t->top->holder = &t->root;
    t->wait = WaitKind::None;
    list.push_back(t);
    slot = {t, t->serial};
    Resume(*t);
}

void Routines::Stop(RoutineTask& t)
{
    if (t.stopped) return;
    t.stopped = true;
    t.wait = WaitKind::None;
    --t.runner->routines;
    dirty = true;
}

void Routines::Resume(RoutineTask& t)
{
    ++t.running;
    while (!t.stopped)
    {
        RoutineFrame* top = t.top;
        t.wait = WaitKind::None;
        top->handle.resume();
        if (t.stopped) break;
        if (t.top != top) continue;     // a child was pushed: it starts now
        if (!top->handle.done()) break; // it waits
        if (!top->parent)
        {
            Stop(t);
            break;
        }
        t.top = top->parent; // the parent goes on now
    }
    --t.running;
}

bool Routines::IsOver(RoutineTask& t)
{
    if (t.since >= Time::Frame()) return false; // every wait is first looked at in the next frame
    switch (t.wait)
    {
    case WaitKind::Seconds: return Time::Now() >= t.due;
    case WaitKind::Task: return !t.other.IsRunning();
    case WaitKind::Condition:
        try
        {
            ++t.running;
            bool over = t.test(t.data);
            --t.running;
            return over && !t.stopped;
        }
        catch (...)
        {
            --t.running;
            Log::CaughtIn("condition of a routine of ", t.runner);
            Stop(t);
            return false;
        }
    default: return false;
    }
}

void Routines::Step()
{
    for (size_t i = 0; i < list.size(); ++i)
        if (!list[i]->stopped && IsOver(*list[i])) Resume(*list[i]);
    for (bool again = dirty; again;) // who waited for one that started later and ended just now
    {
        again = false;
        for (size_t i = 0; i < list.size(); ++i)
            if (RoutineTask& t = *list[i]; !t.stopped && t.wait == WaitKind::Task && IsOver(t))
            {
                Resume(t);
                again = true;
            }
    }
    Sweep();
}

void Routines::EndFrame()
{
    uint64_t now = Time::Frame();
    for (size_t i = 0, n = list.size(); i < n; ++i)
        if (RoutineTask& t = *list[i]; !t.stopped && t.wait == WaitKind::EndOfFrame && t.since <= now) Resume(t);
    Sweep();
}

void Routines::StopAll(Component& c)
{
    if (c.routines)
        for (size_t i = 0; i < list.size(); ++i)
            if (list[i]->runner == &c) Stop(*list[i]);
}

// Members of dying objects: their frames go before the objects do; a parent elsewhere goes on.
void Routines::DropOrphans()
{
    for (size_t i = 0; i < list.size(); ++i)
    {
        RoutineTask& t = *list[i];
        RoutineFrame* outer = nullptr;
        for (RoutineFrame* f = t.top; f && !t.stopped; f = f->parent)
            if (f->owned && !f->owner) outer = f;
        if (!outer) continue;
        if (!outer->parent)
        {
            Stop(t);
            continue;
        }
        t.top = outer->parent;
        outer->holder->Reset();
        t.wait = WaitKind::Seconds;
        t.due = 0;
        t.since = Time::Frame();
    }
    Sweep();
}

void Routines::Sweep()
{
    if (!dirty) return;
    dirty = false;
    size_t kept = 0;
    for (size_t i = 0; i < list.size(); ++i)
    {
        RoutineTask* t = list[i];
        if (!t->stopped || t->running)
        {
            if (t->stopped) dirty = true;
            list[kept++] = t;
            continue;
        }
        t->root.Reset();
        ++t->serial;
        t->runner = nullptr;
        idleTasks.push_back(t);
    }
    list.resize(kept);
}
}
