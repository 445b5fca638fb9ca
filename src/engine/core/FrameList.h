#pragma once

#include "engine/core/Node.h"

namespace Engine
{

// The components that have a turn in the frame and late frame steps: one in each frame. Those that are created or
// enabled during the step get it at the step's end.
class FrameList
{
public:
    void Add(Component& component);
    void Enabled(Component& component);
    void Forget(Component& component);

    void Frames();     // OnStart of new components, then OnFrame of all
    void LateFrames(); // OnLateFrame of all
    bool Sizes();      // OnResize where the node has another size than before; false when there is none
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
    std::vector<Sized> sizes;          // components that override OnResize
    std::vector<Component*> painting;  // components that override OnAfterRender
    std::vector<Component*> newcomers; // enabled, and not yet started
    bool more = false;                 // a component was enabled during the step
    bool holes = false;
};

}
