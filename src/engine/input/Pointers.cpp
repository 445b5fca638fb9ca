#include "engine/input/Pointers.h"

#include "engine/core/Log.h"
#include "engine/core/Stage.h"
#include "engine/core/Time.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Graphic.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Sight.h"

#include <algorithm>
#include <cmath>

namespace Engine
{

// ---- Who hears of it ----

// The nearest one at or above the node that handles this kind.
template<class Handler> static Component* Nearest(const Node* node)
{
    for (; node; node = node->Parent())
        for (auto& component : node->Components())
            if (component->Enabled() && dynamic_cast<Handler*>(component.get())) return component.get();
    return nullptr;
}

template<class Handler, class Call> static void Tell(Component* component, Call call)
{
    if (component) Log::Guard("input", component, [&] { call(*dynamic_cast<Handler*>(component)); });
}

Component* Pointers::ClickedThrough(const Node& node)
{
    return Nearest<ClickHandler>(&node);
}

Pointers::Grip::Grip(Component* handler) : On(handler), HiddenTimes(handler ? handler->Object->HiddenTimes() : 0) {}

bool Pointers::Grip::Holds() const
{
    return On && On->Object->HiddenTimes() == HiddenTimes;
}

bool Pointers::Hold::IsBroken() const
{
    return Event.Pressed->HiddenTimes() != HiddenTimes || (Press.On && !Press.Holds()) || (Drag.On && !Drag.Holds());
}

Pointers::Hold* Pointers::Find(int id, MouseButton button)
{
    auto found = std::ranges::find_if(holds, [&](Hold& h) { return h.Event.Id == id && h.Event.Button == button; });
    return found == holds.end() ? nullptr : &*found;
}

bool Pointers::IsDragging(int id)
{
    const Hold* hold = Find(id, MouseButton::Left);
    return hold && hold->IsDragging;
}

void Pointers::Post(Kind kind, Vec2 at, int id, MouseButton button)
{
    // Of movements in a row only the last counts.
    if (kind == Kind::Move && !queue.empty() && queue.back().What == Kind::Move && queue.back().Id == id)
        queue.back().At = at;
    else
        queue.push_back({kind, at, id, button, 0});
}

void Pointers::PostWheel(Vec2 at, float turns)
{
    queue.push_back({Kind::Wheel, at, 0, MouseButton::Left, turns});
}

void Pointers::Step()
{
    std::erase_if(touches, [](Touch& touch) { return touch.Phase == TouchPhase::Ended || touch.Phase == TouchPhase::Lost; });
    for (Touch& touch : touches) touch.Phase = TouchPhase::Resting;
    PlayPinch();

    // A press lasts at least a frame, so that everybody sees it: a release in the same one waits, with all that follows.
    auto hasJustBegun = [this](const Report& report)
    { return std::ranges::any_of(touches, [&](Touch& touch) { return touch.Id == report.Id && touch.Phase == TouchPhase::Began; }); };
    size_t done = 0;
    for (; done < queue.size(); ++done)
    {
        Report report = queue[done]; // a listener may post more
        if (report.What == Kind::Release && hasJustBegun(report)) break;
        switch (report.What)
        {
        case Kind::Press: Press(report); break;
        case Kind::Move: Move(report); break;
        case Kind::Release: Release(report); break;
        case Kind::Lost:
            Track(report, TouchPhase::Lost);
            if (Hold* hold = Find(report.Id, report.Button)) Lose(*hold);
            break;
        case Kind::Wheel: Turn(report); break;
        }
    }
    queue.erase(queue.begin(), queue.begin() + ptrdiff_t(done));
}

bool Pointers::Track(const Report& report, TouchPhase phase)
{
    if (report.Button != MouseButton::Left) return true;
    auto found = std::ranges::find(touches, report.Id, &Touch::Id);
    if (phase == TouchPhase::Began)
    {
        bool isFirst = std::ranges::none_of(touches, [](Touch& touch) { return touch.Phase < TouchPhase::Ended; });
        if (!isFirst && !Input::MultiTouch) return false;
        if (found != touches.end()) touches.erase(found);
        touches.push_back({report.Id, report.At, phase});
        return true;
    }
    if (found == touches.end()) return false;
    found->Position = report.At;
    if (phase != TouchPhase::Moved || found->Phase == TouchPhase::Resting) found->Phase = phase;
    return true;
}

// A finger that stays at its place doesn't hit the same pixel again.
static bool IsSamePlace(Vec2 one, Vec2 other, float designPixels)
{
    return (one - other).Length() < designPixels * Screen::PixelsPerUnit();
}

// By the time of play: while the game hangs, nobody reads.
void Pointers::FollowRow(Vec2 at)
{
    constexpr float Scatter = 16; // of quick taps: three millimetres on a phone
    const double now = Time::Now();
    if (now > row.Latest + row.Rest || !IsSamePlace(at, rowPlace, Scatter)) row.Began = now;
    row.Pause = now - row.Latest;
    row.Latest = now;
    rowPlace = at;
}

bool Pointers::IsStray(const Hold& hold) const
{
    constexpr double Quick = 0.4;
    constexpr float Scatter = 12;
    bool isQuick = last.On && Time::Now() - last.End < Quick;
    return isQuick && hold.Answers() != last.On && IsSamePlace(hold.Event.Position, last.At, Scatter);
}

void Pointers::Remember(const Hold& hold)
{
    if (!hold.IsDragging && !hold.IsStray) last = {hold.Answers(), hold.Event.Position, Time::Now()};
}

void Pointers::Press(const Report& report)
{
    if (Hold* old = Find(report.Id, report.Button)) Lose(*old); // its release never came
    if (!Track(report, TouchPhase::Began)) return;
    FollowRow(report.At);

    Sight::Target target = Sight::Under(report.At);
    if (!target.What) return;
    Hold hold;
    Node* node = target.What->Object;
    hold.Event.Id = report.Id;
    hold.Event.Button = report.Button;
    hold.Event.Position = hold.Event.PressPosition = report.At;
    hold.Event.PressCamera = target.By;
    hold.Event.Pressed = node;
    hold.HiddenTimes = node->HiddenTimes();
    hold.Drag = Grip(Nearest<DragHandler>(node));
    for (Hold& other : holds) // what one finger drags, a second can't take
    {
        if (!hold.Drag.On || other.Drag.On != hold.Drag.On) continue;
        if (other.IsDragging) return;
        hold.Drag = {};
    }
    hold.Press = Grip(Nearest<PressHandler>(node));
    hold.Click = Grip(Nearest<ClickHandler>(node));
    auto* drag = dynamic_cast<DragHandler*>(hold.Drag.On);
    const bool onlyStops = drag && drag->OnlyStops();
    if (onlyStops) row.Stopped = Time::Now();
    hold.IsStray = IsStray(hold) || onlyStops;
    if (hold.IsStray && hold.Press.On != hold.Drag.On) hold.Press = {}; // some keys answer at once; what can be dragged keeps its grip
    holds.push_back(hold);
    Tell<PressHandler>(hold.Press.On, [&](PressHandler& press) { press.OnPointerDown(hold.Event); });
    if (Find(report.Id, report.Button)) Tell<DragHandler>(hold.Drag.On, [&](DragHandler& drag) { drag.OnGrab(hold.Event); });
}

void Pointers::Move(const Report& report)
{
    if (!Track(report, TouchPhase::Moved)) return;
    Hold* hold = Find(report.Id, report.Button);
    if (!hold || hold->Event.Position == report.At) return;
    hold->Event.Delta = report.At - hold->Event.Position;
    hold->Event.Position = report.At;
    if (!hold->Drag.On) return;

    PointerEvent event = hold->Event;
    Component* handler = hold->Drag.On;
    if (!hold->IsDragging)
    {
        if (!event.HasMoved()) return;
        hold->IsDragging = true;
        Tell<DragHandler>(handler, [&](DragHandler& drag) { drag.OnBeginDrag(event); });
        if (!Find(report.Id, report.Button)) return; // it was lost on the way
    }
    Tell<DragHandler>(handler, [&](DragHandler& drag) { drag.OnDrag(event); });
}

void Pointers::Release(const Report& report)
{
    Move(report);
    if (!Track(report, TouchPhase::Ended)) return;
    Hold* found = Find(report.Id, report.Button);
    if (!found) return;

    // Who is told is settled first: a listener may hide or return what was pressed.
    Hold hold = *found;
    holds.erase(holds.begin() + (found - holds.data()));
    Graphic* under = Sight::Under(report.At).What;
    bool isStillOver = hold.Click.On && under && Nearest<ClickHandler>(under->Object) == hold.Click.On;
    bool clicks = isStillOver && !hold.IsStray && (!hold.IsDragging || hold.Drag.On->Object == hold.Click.On->Object);
    Remember(hold);
    if (hold.Press.Holds()) Tell<PressHandler>(hold.Press.On, [&](PressHandler& press) { press.OnPointerUp(hold.Event); });
    if (hold.IsDragging && hold.Drag.Holds()) Tell<DragHandler>(hold.Drag.On, [&](DragHandler& drag) { drag.OnEndDrag(hold.Event); });
    if (clicks && hold.Click.Holds()) Tell<ClickHandler>(hold.Click.On, [&](ClickHandler& click) { click.OnPointerClick(hold.Event); });
}

void Pointers::Lose(Hold& lost)
{
    Hold hold = lost;
    holds.erase(holds.begin() + (&lost - holds.data()));
    Remember(hold); // a key that answers at once may have gone with it
    Tell<PressHandler>(hold.Press.On, [&](PressHandler& press) { press.OnPointerLost(hold.Event); });
    if (hold.Drag.On != hold.Press.On) Tell<DragHandler>(hold.Drag.On, [&](DragHandler& drag) { drag.OnPointerLost(hold.Event); });
}

void Pointers::Hidden()
{
    for (;;)
    {
        auto broken = std::ranges::find_if(holds, &Hold::IsBroken);
        if (broken == holds.end()) return;
        Lose(*broken);
    }
}

// ---- The wheel ----

static constexpr int PinchFingers[] = {-1, -2};

void Pointers::Turn(const Report& report)
{
    PointerEvent event;
    Sight::Target target = Sight::Under(report.At);
    event.Pressed = target.What ? target.What->Object : nullptr;
    event.PressCamera = target.By;
    event.Position = event.PressPosition = report.At;
    if (Component* handler = Nearest<WheelHandler>(event.Pressed))
    {
        Tell<WheelHandler>(handler, [&](WheelHandler& wheel) { wheel.OnWheel(event, report.Turns); });
        return;
    }
    constexpr float Zoom = 1.2f; // for one notch
    if (pinchWidth == 0)
    {
        if (!Input::MultiTouch || !touches.empty()) return;
        pinchMiddle = report.At;
        pinchWidth = pinchAim = Screen::PixelSize().X / 2;
        for (int id : PinchFingers) touches.push_back({id, {}, TouchPhase::Began});
        PlacePinch();
    }
    const float widest = Screen::PixelSize().X * 8; // farther apart, they would never come to rest
    pinchAim = std::min(pinchAim * std::pow(Zoom, report.Turns), widest);
}

void Pointers::PlayPinch()
{
    if (pinchWidth == 0) return;
    pinchWidth += (pinchAim - pinchWidth) * 0.4f;
    bool isOver = std::abs(pinchAim - pinchWidth) < 1;
    for (Touch& touch : touches)
        if (touch.Id < 0) touch.Phase = isOver ? TouchPhase::Ended : TouchPhase::Moved;
    PlacePinch();
    if (isOver) pinchWidth = 0;
}

void Pointers::PlacePinch()
{
    for (Touch& touch : touches)
        if (touch.Id < 0) touch.Position = pinchMiddle + Vec2{touch.Id == PinchFingers[0] ? -pinchWidth / 2 : pinchWidth / 2, 0};
}

const std::vector<Touch>& Touches()
{
    return Stage::Current()->pointers.All();
}

TapRow& LastTaps()
{
    return Stage::Current()->pointers.Row();
}

}
