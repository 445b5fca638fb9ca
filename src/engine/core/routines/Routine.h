#pragma once

#include <cstdint>
#include <string>
#include <utility>

namespace Engine
{

struct RoutineFrame;
struct RoutineTask;

// A function that can wait (see Waits.h), not yet begun. Give it to a component's Run, co_await it inside another one, or keep it for
// later: that is how queues are made. When the component that it is a member of has gone by then, it counts as ended.
class [[nodiscard]] Routine
{
public:
    Routine() = default;
    explicit Routine(RoutineFrame* frame) : frame(frame) {}
    Routine(Routine&& other) noexcept : frame(std::exchange(other.frame, nullptr)) {}
    Routine& operator=(Routine&& other) noexcept
    {
        std::swap(frame, other.frame);
        return *this;
    }
    ~Routine() { Reset(); }

    void Reset();         // drops it, with its locals
    bool IsEmpty() const; // nothing to run

private:
    friend class Routines;
    friend struct ChildWait;
    RoutineFrame* frame = nullptr;
};

// Stands for a routine that was begun. Copy it freely, and keep it as long as you like: the routine may have ended long ago.
class RoutineHandle
{
public:
    bool IsRunning() const;
    void Stop(); // it never goes on again; safe from inside its own step

    // What it threw; empty when it ended well or still runs. Only the latest failures are remembered.
    std::string Failure() const;

private:
    friend class Routines;
    RoutineTask* task = nullptr;
    uint32_t serial = 0;
};

}
