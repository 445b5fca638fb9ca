#pragma once
#include "engine/draw/Canvas.h"
#include "engine/draw/Graphic.h"
#include "engine/input/Handlers.h"
namespace Engine
{
// One finger is enough for the trial. Positions are world units.
class Pointers
{
public:
    enum class Kind
    {
        Press,
        Move,
        Release,
        Lost
    };
    void Post(Kind kind, Vec2 at) { queue.push_back({kind, at}); }
    void Step();
    void Hidden(); // something was hidden: a press on it is lost, at once
    Node* Under(Vec2 at) const;
private:
    struct Input
    {
        Kind kind;
        Vec2 at;
    };
    struct Grip // a handler, as long as it is shown without a break
    {
        Component* on = nullptr;
        uint32_t hidden = 0;
        void Take(Component* c)
        {
            on = c;
            hidden = c ? c->Object->HiddenTimes() : 0;
        }
        bool Holds() const { return on && on->Object->HiddenTimes() == hidden; }
    };
    void Press(Vec2 at);
    void Move(Vec2 at);
    void Release();
    void Lose();
    std::vector<Input> queue;
    bool down = false, dragging = false;
    PointerEvent event;
    Grip press, click, drag;
    uint32_t pressedHidden = 0;
};
}
