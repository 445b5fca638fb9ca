#include "engine/core/Component.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"

namespace Engine
{

void Component::SetEnabled(bool on)
{
    if (enabled == on) return;
    enabled = on;
    if (Object) Stage::Current()->Tell(*this);
}

RoutineHandle Component::Run(Routine routine)
{
    RoutineHandle handle;
    Run(handle, std::move(routine));
    return handle;
}

void Component::Run(RoutineHandle& slot, Routine routine)
{
    slot.Stop();
    slot = {};
    if (Object && Object->IsShown())
        Stage::Current()->routines.Start(*this, std::move(routine), slot);
    else
        Log::Warn("a routine isn't run: " + (Object ? Object->Name : "a component without a node") + " isn't shown");
}

void Component::StopRoutines()
{
    if (routines) Stage::Current()->routines.StopAll(*this);
}

}
