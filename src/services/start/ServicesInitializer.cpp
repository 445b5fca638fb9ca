#include "services/start/ServicesInitializer.h"

#include "engine/core/Scenes.h"
#include "engine/core/Time.h"
#include "engine/device/App.h"
#include "engine/device/Preferences.h"
#include "services/start/IInitializer.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void ServicesInitializer::OnCreate()
{
    instance = this;
    Scenes::Keep(*Object);
}

void ServicesInitializer::OnStart()
{
    if (InitializeOnAwake) Initialize();
}

RoutineHandle ServicesInitializer::Initialize()
{
    if (!std::exchange(isBegun, true)) starting = Run(StartAll());
    return starting;
}

Routine ServicesInitializer::StartAll()
{
    co_await NextFrame();
    std::vector<IInitializer*> steps = Object->AllBelow<IInitializer>();
    std::erase_if(steps, [](IInitializer* step) { return !step->Object->IsShown(); });
    std::ranges::stable_sort(steps, {}, &IInitializer::Priority);
    for (IInitializer* step : steps)
    {
        double begin = Time::RealNow();
        RoutineHandle running = step->Run(step->Process());
        co_await running;
        if (running.Failure().empty()) TimeStats[step->Name()] = int64_t((Time::RealNow() - begin) * 1000);
    }
}

static constexpr const char* Cuid = "CUID";

std::string ServicesInitializer::CustomUserId()
{
    if (Preferences::GetString(Cuid).empty()) SetCustomUserId(App::NewId());
    return Preferences::GetString(Cuid);
}

void ServicesInitializer::SetCustomUserId(const std::string& id)
{
    Preferences::Set(Cuid, id);
    Preferences::Save();
}

std::string ServicesInitializer::SessionId()
{
    if (sessionId.empty()) sessionId = App::NewId();
    return sessionId;
}

}
