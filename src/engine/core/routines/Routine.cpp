#include "engine/core/routines/Routine.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/routines/Routines.h"

namespace Engine
{

void Routine::Reset()
{
    if (frame) std::exchange(frame, nullptr)->Handle.destroy();
}

bool Routine::IsEmpty() const
{
    return !frame || frame->IsOrphan();
}

bool RoutineHandle::IsRunning() const
{
    return task && task->Serial == serial && !task->IsOver;
}

void RoutineHandle::Stop()
{
    if (IsRunning()) Stage::Current()->routines.Stop(*task);
}

std::string RoutineHandle::Failure() const
{
    for (auto& failure : Stage::Current()->routines.failures)
        if (failure.Task == task && failure.Serial == serial) return failure.What;
    return "";
}

// ---- Waits ----

void RoutineWait::Begin(RoutineFrame& waiting, WaitKind kind, double seconds)
{
    RoutineTask& task = *waiting.Task;
    task.Wait = kind;
    task.Since = Time::Frame();
    task.Due = Time::Now() + seconds - Time::Tolerance;
}

void RoutineWait::Begin(RoutineFrame& waiting, bool (*test)(void* self), void* self)
{
    Begin(waiting, WaitKind::Test, 0);
    waiting.Task->Test = test;
    waiting.Task->Self = self;
}

void RoutineWait::Begin(RoutineFrame& waiting, RoutineHandle other)
{
    Begin(waiting, WaitKind::Routine, 0);
    waiting.Task->Other = other;
}

void ChildWait::Push(RoutineFrame& parent)
{
    RoutineFrame& child = *Child.frame;
    child.Parent = &parent;
    child.Task = parent.Task;
    child.Holder = &Child;
    child.Task->Top = &child;
}

// ---- Frames ----

void RoutineFrame::unhandled_exception()
{
    if (!Parent) Stage::Current()->routines.Fail(*Task);
    Log::CaughtIn("routine of ", Owner.Get());
}

#if __has_feature(address_sanitizer)

// Never used again, so that a late access is noticed.
void* RoutineFrame::operator new(size_t size)
{
    return ::operator new(size);
}

void RoutineFrame::operator delete(void* memory, size_t)
{
    ::operator delete(memory);
}

#else

static constexpr size_t Unit = 64, Sizes = 64;
static void* unused[Sizes]; // by size in units; each holds the address of the next

void* RoutineFrame::operator new(size_t size)
{
    size_t units = (size + Unit - 1) / Unit;
    if (units >= Sizes) return ::operator new(size);
    void* memory = unused[units];
    if (!memory) return ::operator new(units * Unit);
    unused[units] = *static_cast<void**>(memory);
    return memory;
}

void RoutineFrame::operator delete(void* memory, size_t size)
{
    size_t units = (size + Unit - 1) / Unit;
    if (units >= Sizes) return ::operator delete(memory);
    *static_cast<void**>(memory) = std::exchange(unused[units], memory);
}

#endif

}
