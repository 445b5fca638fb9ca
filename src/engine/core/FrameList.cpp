#include "engine/core/FrameList.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"

#include <algorithm>

namespace Engine
{

void FrameList::Add(Component& component)
{
    size_t turn = size_t(component.turn);
    if (component.wantsFrames) frame[turn].push_back(&component);
    if (component.wantsLateFrames) late[turn].push_back(&component);
    if (component.wantsSize) sizes.push_back({&component});
    if (component.wantsRender) painting.push_back(&component);
}

void FrameList::Enabled(Component& component)
{
    if (!component.started) newcomers.push_back(&component);
    more = true;
}

void FrameList::Forget(Component& component)
{
    size_t turn = size_t(component.turn);
    if (component.wantsFrames) std::ranges::replace(frame[turn], &component, nullptr);
    if (component.wantsLateFrames) std::ranges::replace(late[turn], &component, nullptr);
    if (component.wantsSize)
        for (Sized& sized : sizes) // a component that was built ahead and never used isn't in there
            if (sized.Who == &component) sized.Who = nullptr;
    if (component.wantsRender) std::ranges::replace(painting, &component, nullptr);
    std::ranges::replace(newcomers, &component, nullptr);
    holes = true;
}

void FrameList::Frames()
{
    Pass(frame, &Component::OnFrame, &Component::lastFrame, "frame step of ");
}

void FrameList::LateFrames()
{
    Pass(late, &Component::OnLateFrame, &Component::lastLateFrame, "late frame step of ");
}

bool FrameList::Sizes()
{
    bool anybody = false;
    for (size_t i = 0; i < sizes.size(); ++i)
    {
        Component* component = sizes[i].Who;
        if (!component || !component->told) continue;
        Vec2 size = component->Object->Size();
        if (std::exchange(sizes[i].Known, size) == size) continue;
        anybody = true;
        Log::Guard("resizing of ", component, [&] { component->OnResize(); });
    }
    return anybody;
}

void FrameList::AfterRender(Painter& painter)
{
    for (size_t i = 0; i < painting.size(); ++i)
        if (Component* component = painting[i]; component && component->told)
            Log::Guard("painting of ", component, [&] { component->OnAfterRender(painter); });
}

void FrameList::Pass(Turns& turns, void (Component::*step)(), uint64_t Component::* last, const char* what)
{
    Tidy();
    do {
        more = false;
        Start();
        for (auto& turn : turns)
            for (size_t i = 0; i < turn.size(); ++i)
            {
                Component* component = turn[i];
                if (!component || !component->told || component->*last == Time::Frame()) continue;
                if (!component->started)
                {
                    more = true;
                    continue;
                }
                component->*last = Time::Frame();
                Log::Guard(what, component, [&] { (component->*step)(); });
            }
    } while (more);
}

void FrameList::Start()
{
    for (size_t done = 0; done < newcomers.size();)
    {
        size_t end = newcomers.size();
        for (Turn turn : {Turn::First, Turn::Normal, Turn::Last})
            for (size_t i = done; i < end; ++i)
            {
                Component* component = newcomers[i];
                if (!component || component->turn != turn || !component->told || component->started) continue;
                component->started = true;
                Log::Guard("start of ", component, [&] { component->OnStart(); });
            }
        done = end;
    }
    newcomers.clear();
}

void FrameList::Tidy()
{
    if (!std::exchange(holes, false)) return;
    for (Turns* turns : {&frame, &late})
        for (auto& turn : *turns) std::erase(turn, nullptr);
    std::erase(painting, nullptr);
    std::erase_if(sizes, [](Sized& sized) { return !sized.Who; });
}

}
