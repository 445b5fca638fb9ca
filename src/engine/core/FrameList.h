#pragma once
#include "engine/core/Node.h"
namespace Engine
{
// Steps 3 and 6. Each component gets one turn a frame; whoever is created or enabled during the step gets it at its end.
class FrameList
{
public:
    void Add(Component* c)
    {
        if (c->frames) (c->turn == Turn::First ? frame[0] : c->turn == Turn::Normal ? frame[1] : frame[2]).push_back(c);
        if (c->lateFrames) late[int(c->turn)].push_back(c);
    }
    void Enabled(Component* c)
    {
        if (!c->started) newcomers.push_back(c);
        more = true;
    }
    void Forget(Component* c)
    {
        for (auto* lists : {frame, late})
            if (c->frames || c->lateFrames) std::ranges::replace(lists[int(c->turn)], c, nullptr);
        std::ranges::replace(newcomers, c, nullptr);
        holes = true;
    }
    void Frames() { Pass(frame, &Component::OnFrame, &Component::lastFrame, "frame step of "); }
    void LateFrames() { Pass(late, &Component::OnLateFrame, &Component::lastLate, "late frame of "); }

private:
    void Pass(std::vector<Component*>* lists, void (Component::*step)(), uint64_t Component::* last, const char* what);
    void Start();
    std::vector<Component*> frame[3], late[3], newcomers;
    bool more = false, holes = false;
};
}
