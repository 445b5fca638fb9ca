#pragma once

#include "engine/core/Ref.h"
#include "engine/core/routines/Waits.h"

namespace Engine
{

class Node;
class Painter;

// When a component has its turn in the frame steps: before or after all others, or between.
enum class Turn : uint8_t
{
    First,
    Normal,
    Last
};

// Behaviour and fields of a node. The engine calls the methods below; each does nothing until it is overridden. Methods of the
// frame steps that aren't overridden are never called.
class Component : public Trackable
{
public:
    Component() : Object(std::exchange(site, nullptr)) {}
    Component(const Component&) = delete;
    virtual ~Component() = default;

    Node* const Object; // the node it sits on, also in the constructor; null in one made without a node, for model tests

    virtual void OnCreate() {}              // once, when its tree has been built
    virtual void OnEnable() {}              // each time it becomes shown and enabled
    virtual void OnStart() {}               // once, before its first OnFrame or OnLateFrame
    virtual void OnFrame() {}               // every frame while shown and enabled
    virtual void OnLateFrame() {}           // every frame, after all tweens and routines
    virtual void OnResize() {}              // in layout: its node has another size than before; also at the first layout
    virtual void OnAfterRender(Painter&) {} // after the picture of the frame is drawn: draw into textures here
    virtual void OnPause(bool) {}           // the program was hidden, or is back
    virtual void OnDisable() {}
    virtual void OnDestroy() {}

    static constexpr Turn FrameTurn = Turn::Normal; // a class with another turn declares a FrameTurn of its own

    bool Enabled() const { return enabled; }
    void SetEnabled(bool enabled);

    // Runs a routine up to its first wait, now. It ends with StopRoutines, and when the node is hidden or destroyed.
    // On a node that isn't shown it logs a line, runs nothing and answers an ended handle.
    RoutineHandle Run(Routine routine);
    void Run(RoutineHandle& slot, Routine routine); // stops what the slot holds, and fills it before the first step runs
    void StopRoutines();

private:
    friend class Node;
    friend class Stage;
    friend class Routines;
    friend class FrameList;
    friend class Visual;

    static inline Node* site = nullptr; // where the component that is being made will sit

    bool enabled = true;
    bool created = false; // OnCreate has begun
    bool told = false;    // OnEnable was called, and no OnDisable since
    bool started = false;
    Turn turn = Turn::Normal;
    bool wantsFrames = false, wantsLateFrames = false, wantsSize = false, wantsRender = false; // which methods it overrides
    uint8_t visual = 0; // what the draw step sees in it, see draw/Visual.h
    int routines = 0;
    uint64_t lastFrame = 0, lastLateFrame = 0; // in which it last had its turn
};

}
