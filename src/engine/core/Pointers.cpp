#include "engine/core/Pointers.h"
#include "engine/core/Log.h"
#include "engine/core/Stage.h"
namespace Engine
{
template<class H> static Component* Nearest(Node* n)
{
    for (; n; n = n->Parent())
        for (auto& c : n->Components())
            if (c->Enabled() && dynamic_cast<H*>(c.get())) return c.get();
    return nullptr;
}
template<class H, class F> static void Tell(Component* c, F f)
{
    try
    {
        if (c) f(*dynamic_cast<H*>(c));
    }
    catch (...)
    {
        Log::CaughtIn("input on ", c);
    }
}

struct Hit
{
    int layer = 1, order = 0;
    Node* node = nullptr;
};
static void Look(Node& n, Vec2 at, int layer, int order, Hit& hit)
{
    if (!n.IsShown()) return;
    if (auto* c = n.Get<Canvas>())
    {
        if (!c->Enabled()) return;
        layer = int(c->Layer);
        order = c->Order;
    }
    if (auto* g = n.Get<CanvasGroup>(); g && !g->CatchesInput) return;
    if (auto* g = n.Get<Graphic>(); g && g->Enabled() && g->CatchesInput && n.LocalRect().Contains(n.ToLocal(at)))
        if (!hit.node || std::pair(layer, order) >= std::pair(hit.layer, hit.order)) hit = {layer, order, &n};
    for (Node* c : n.LiveChildren()) Look(*c, at, layer, order, hit);
}
Node* Pointers::Under(Vec2 at) const
{
    Hit hit;
    for (Node* r : Stage::Current()->Roots()) Look(*r, at, 1, 0, hit);
    return hit.node;
}

void Pointers::Step()
{
    for (size_t i = 0; i < queue.size(); ++i) switch (Input in = queue[i]; in.kind)
        {
        case Kind::Press:
            if (!down) Press(in.at);
            break;
        case Kind::Move: Move(in.at); break;
        case Kind::Release:
            Move(in.at);
            if (down) Release();
            break;
        case Kind::Lost:
            if (down) Lose();
            break;
        }
    queue.clear();
}
void Pointers::Press(Vec2 at)
{
    Node* n = Under(at);
    event = {0, MouseButton::Left, at, {}, at, nullptr, n};
    if (!n) return;
    down = true;
    dragging = false;
    pressedHidden = n->HiddenTimes();
    press.Take(Nearest<PressHandler>(n));
    click.Take(Nearest<ClickHandler>(n));
    drag.Take(Nearest<DragHandler>(n));
    Tell<PressHandler>(press.on, [&](auto& h) { h.OnPointerDown(event); });
}
void Pointers::Move(Vec2 at)
{
    event.Delta = at - event.Position;
    event.Position = at;
    if (!down || !drag.on || event.Delta == Vec2{}) return;
    if (!dragging && (at - event.PressPosition).Length() > 5)
    {
        dragging = true;
        Tell<DragHandler>(drag.on, [&](auto& h) { h.OnBeginDrag(event); });
    }
    if (down && dragging) Tell<DragHandler>(drag.on, [&](auto& h) { h.OnDrag(event); });
}
void Pointers::Release()
{
    // Who is told is settled first: a listener may hide or return what was pressed.
    Node* n = Under(event.Position);
    bool clicks = click.on && n && Nearest<ClickHandler>(n) == click.on && (!dragging || drag.on->Object == click.on->Object);
    bool ended = std::exchange(dragging, false);
    down = false;
    Grip p = press, d = drag, c = click;
    press = drag = click = {};
    if (p.Holds()) Tell<PressHandler>(p.on, [&](auto& h) { h.OnPointerUp(event); });
    if (ended && d.Holds()) Tell<DragHandler>(d.on, [&](auto& h) { h.OnEndDrag(event); });
    if (clicks && c.Holds()) Tell<ClickHandler>(c.on, [&](auto& h) { h.OnPointerClick(event); });
}
void Pointers::Lose()
{
    down = dragging = false;
    Component *p = press.on, *d = drag.on;
    press = drag = click = {};
    Tell<PressHandler>(p, [&](auto& h) { h.OnPointerLost(event); });
    if (d != p) Tell<DragHandler>(d, [&](auto& h) { h.OnPointerLost(event); });
}
void Pointers::Hidden()
{
    if (down && ((press.on && !press.Holds()) || (drag.on && !drag.Holds()) || event.Pressed->HiddenTimes() != pressedHidden)) Lose();
}
}
