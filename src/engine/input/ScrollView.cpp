#include "engine/input/ScrollView.h"

#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"

#include <cmath>

namespace Engine
{

static constexpr float Vec2::* Axes[] = {&Vec2::X, &Vec2::Y};

ScrollView::Span ScrollView::Across(float Vec2::* axis) const
{
    const Node& window = Viewport ? *Viewport : *Object;
    const Node& space = *Content->Parent();
    Rect seen = window.LocalRect(), all = Content->LocalRect();
    if (&window != &space) seen = Rect::Between(space.ToLocal(window.ToWorld(seen.Min())), space.ToLocal(window.ToWorld(seen.Max())));
    Vec2 place = Content->LocalPosition(), low = place + all.Min() * Content->Scale(), high = place + all.Max() * Content->Scale();
    return {seen.Min().*axis, seen.Max().*axis, low.*axis, high.*axis, Content->Pivot().*axis};
}

float ScrollView::WayBack(float Vec2::* axis) const
{
    if (!(axis == &Vec2::X ? Horizontal : Vertical)) return 0;
    Span span = Across(axis);
    float way = 0;
    if (span.Fits())
        way = span.Low + span.Pivot * (span.High - span.Low) - (span.ContentLow + span.Pivot * (span.ContentHigh - span.ContentLow));
    else if (span.ContentLow > span.Low)
        way = span.Low - span.ContentLow;
    else if (span.ContentHigh < span.High)
        way = span.High - span.ContentHigh;
    constexpr float Unseen = 0.01f;
    return std::abs(way) < Unseen ? 0 : way;
}

void ScrollView::Place(float Vec2::* axis, float to)
{
    Vec2 place = Content->Position();
    place.*axis = to;
    Content->SetPosition(place);
}

Vec2 ScrollView::Normalized() const
{
    Vec2 place{0, 1};
    for (auto axis : Axes)
        if (Span span = Across(axis); !span.Fits())
            place.*axis = (span.Low - span.ContentLow) / (span.ContentHigh - span.ContentLow - (span.High - span.Low));
    return place;
}

void ScrollView::SetNormalized(Vec2 place)
{
    Vec2 position = Content->Position();
    for (auto axis : Axes)
        if (Span span = Across(axis); !span.Fits())
        {
            float hidden = span.ContentHigh - span.ContentLow - (span.High - span.Low);
            position.*axis += span.Low - span.ContentLow - place.*axis * hidden;
        }
    Content->SetPosition(position);
}

void ScrollView::Reveal(const Node& row)
{
    if (!Content || isDragged) return;
    const Node& window = Viewport ? *Viewport : *Object;
    Rect seen = window.LocalRect(), wanted = row.BoundsIn(window);
    Vec2 place = Content->Position();
    float part = std::min(Time::Delta() * 10, 1.0f);
    if (Horizontal) place.X += part * (std::max(seen.Min().X - wanted.Min().X, 0.0f) - std::max(wanted.Max().X - seen.Max().X, 0.0f));
    if (Vertical) place.Y += part * (std::max(seen.Min().Y - wanted.Min().Y, 0.0f) - std::max(wanted.Max().Y - seen.Max().Y, 0.0f));
    Content->SetPosition(place);
    Velocity = {}; // else it would glide on, away from the row
}

// ---- By finger and wheel ----

// Nobody aims at a key that glides past. Strips are free: their cards may be caught.
bool ScrollView::OnlyStops() const
{
    constexpr float Readable = 50;
    return Movement != ScrollMovement::Free && Velocity.Length() > Readable;
}

void ScrollView::OnBeginDrag(PointerEvent& pointer)
{
    if (!Content) return;
    isDragged = true;
    finger = pointer.In(*Content->Parent());
    start = lastPlace = Content->Position();
    Held.Raise(true);
}

void ScrollView::LetGo()
{
    if (std::exchange(isDragged, false)) Held.Raise(false);
}

// How far the content follows a finger that pulls it beyond its edge: less and less, and never a whole viewport.
static float Stretched(float way, float room)
{
    float pull = std::abs(way) * 0.55f / room;
    return std::copysign((1 - 1 / (pull + 1)) * room, way);
}

void ScrollView::OnDrag(PointerEvent& pointer)
{
    if (!isDragged) return;
    Vec2 way = pointer.In(*Content->Parent()) - finger;
    Content->SetPosition(start + Vec2{Horizontal ? way.X : 0, Vertical ? way.Y : 0});
    if (Movement == ScrollMovement::Free) return;
    for (auto axis : Axes)
        if (float back = WayBack(axis); back != 0)
        {
            Span span = Across(axis);
            float edge = Content->Position().*axis + back;
            Place(axis, Movement == ScrollMovement::Elastic ? edge - Stretched(back, span.High - span.Low) : edge);
        }
}

void ScrollView::OnWheel(PointerEvent&, float turns)
{
    if (!Content || isDragged) return;
    Tweens::Kill(Content); // the hand is stronger
    auto axis = Vertical ? &Vec2::Y : &Vec2::X;
    Place(axis, Content->Position().*axis + (Vertical ? -turns : turns) * WheelStep);
    if (Movement != ScrollMovement::Free) Place(axis, Content->Position().*axis + WayBack(axis));
    Velocity = {};
}

// ---- By itself ----

void ScrollView::OnEnable()
{
    if (Content) lastPlace = toldPlace = Content->Position();
}

void ScrollView::OnDisable()
{
    LetGo();
    Velocity = {};
}

void ScrollView::Glide(float Vec2::* axis)
{
    constexpr float Slowest = 1, SpringTime = 0.1f, LeftAfterASecond = 0.135f;
    float& speed = Velocity.*axis;
    float place = Content->Position().*axis, back = Movement == ScrollMovement::Elastic ? WayBack(axis) : 0;
    if (speed == 0 && back == 0) return;
    if (back != 0 && Tweens::IsRunning(Content)) return; // a tween brings it back already

    if (back != 0)
        place = Damp(place, place + back, speed, SpringTime, Time::Delta());
    else
    {
        speed *= std::pow(LeftAfterASecond, Time::Delta());
        place += speed * Time::Delta();
    }
    bool isAtRest = std::abs(speed) < Slowest;
    if (isAtRest) speed = 0;
    Place(axis, place);
    if (isAtRest && Movement == ScrollMovement::Elastic) Place(axis, place + WayBack(axis));
}

void ScrollView::OnLateFrame()
{
    if (!Content) return;
    if (isDragged)
    {
        Vec2 speed = (Content->Position() - lastPlace) / std::max(Time::Delta(), 0.001f);
        Velocity += (speed - Velocity) * std::min(Time::Delta() * 10, 1.0f);
    }
    else
        for (auto axis : Axes)
        {
            Glide(axis);
            float back = Movement == ScrollMovement::Clamped ? WayBack(axis) : 0;
            if (back == 0) continue;
            Place(axis, Content->Position().*axis + back);
            Velocity.*axis = 0;
        }
    lastPlace = Content->Position();
    if (lastPlace == toldPlace) return;
    toldPlace = lastPlace;
    Moved.Raise(Normalized());
}

}
