#pragma once
#include "engine/core/Routine.h"
#include <vector>
namespace Engine
{
struct RoutineTask
{
    WaitKind wait = WaitKind::None;
    bool stopped = true;
    int running = 0;
    uint32_t serial = 1;
    uint64_t since = 0;
    double due = 0;
    bool (*test)(void*) = nullptr;
    void* data = nullptr;
    RoutineHandle other;
    Routine root;
    RoutineFrame* top = nullptr;
    Component* runner = nullptr;
};
class Routines
{
public:
    void Start(Component& runner, Routine routine, RoutineHandle& slot); // fills the slot before the first step
    void Stop(RoutineTask& t);
    void StopAll(Component& c);
    void DropOrphans();
    void Step();
    void EndFrame();
    size_t Count() const { return list.size(); }
private:
    void Resume(RoutineTask& t);
    bool IsOver(RoutineTask& t);
    void Sweep();
    std::vector<RoutineTask*> list;
    bool dirty = false;
};
}
