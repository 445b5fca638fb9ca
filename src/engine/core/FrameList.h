#pragma once

#include "engine/core/Node.h"

namespace Engine
{

// Who has a turn in the frame and late frame steps. Each gets one a frame; who is created or enabled during the step gets
// it at the step's end.
class FrameList
{
public:
    void Add(Component& component);
    void Enabled(Component& component);
    void Forget(Component& component);

    void Frames();     // OnStart of new components, then OnFrame of all
    void LateFrames(); // OnLateFrame of all
    bool Sizes();      // OnResize of whose node has another size than before; false when there was nobody
    void AfterRender(Painter& painter);

private:
    // Components by turn, in order of creation. Null where one was destroyed.
    using Turns = std::vector<Component*>[3];

    void Pass(Turns& turns, void (Component::*step)(), uint64_t Component::* last, const char* what);
    void Start();
    void Tidy();

    struct Sized
    {
        Component* Who;
        Vec2 Known{-1, -1};
    };

    Turns frame, late;
    std::vector<Sized> sizes;          // who overrides OnResize
    std::vector<Component*> painting;  // who overrides OnAfterRender
    std::vector<Component*> newcomers; // enabled, and not yet started
    bool more = false;                 // somebody was enabled during the step
    bool holes = false;
};

}
