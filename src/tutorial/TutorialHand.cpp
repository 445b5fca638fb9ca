#include "tutorial/TutorialHand.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/ScrollView.h"
#include "island/people/PeopleView.h"
#include "tutorial/TutorialMessageItem.h"
#include "ui/views/GameMember.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

namespace
{
struct Pose
{
    float Way = 0; // from the card to the place
    bool IsPressing = false;
};

// A tap, and a pause.
Pose Tap(double seconds)
{
    return {1, std::fmod(seconds, 2) < 0.5};
}

// It takes the card, hurries to the place, lets go, and comes back.
Pose Drag(double seconds)
{
    constexpr float Hold = 0.5f, Pull = 0.9f, Rest = 0.3f, Return = 0.8f;
    float time = float(std::fmod(seconds, Hold + Pull + Rest + Return));
    if (time < Hold) return {0, true};
    auto smooth = [](float part) { return part * part * (3 - 2 * part); };
    if ((time -= Hold) < Pull) return {smooth(time / Pull), true};
    if ((time -= Pull) < Rest) return {1, false};
    return {1 - smooth((time - Rest) / Return), false};
}
}

Vec2 TutorialHand::PlaceOf(const Node& target) const
{
    const Canvas* theirs = target.GetAbove<Canvas>();
    const Camera *from = theirs && theirs->View ? theirs->View : Camera::Main(), *to = Object->GetAbove<Canvas>()->View;
    Vec2 middle = target.ToWorld({target.Size().X * (0.5f - target.Pivot().X), target.Size().Y * (0.5f - target.Pivot().Y)});
    return from && to && from != to ? to->ScreenToWorld(from->WorldToScreen(middle)) : middle;
}

void TutorialHand::Show(const TutorialHint& wanted)
{
    const TutorialHint hint = wanted.At ? wanted : TutorialHint();
    if (hint != shown)
    {
        if (hint.Text != shown.Text) Say(hint.Text);
        shown = hint;
        since = Time::Now() + 0.5;
        Object->SetScale({0, 0});
        Tweens::Kill(Object);
        if (hint.At) Tweens::Scale(Object, {1, 1}, 0.4f).SetEase(Ease::OutBack).SetDelay(0.5f);
    }
    if (!hint.At) return;
    double seconds = std::max(Time::Now() - since, 0.0);
    Pose pose = hint.IsDrag ? Drag(seconds) : Tap(seconds);
    Vec2 to = PlaceOf(*hint.At), from = hint.IsDrag ? PlaceOf(*GameMember::Find<PeopleView>()->Object) : to;
    Object->SetWorldPosition(from + (to - from) * pose.Way);
    icon->Override = pose.IsPressing ? press : nullptr;
    if (message) MoveMessage(from);
}

void TutorialHand::Say(int text)
{
    if (message) message->Remove();
    message = nullptr;
    Tweens::Kill(shade);
    Tweens::Fade(shade, text > 0 ? 0.4f : 0, 0.4f);
    if (text <= 0) return;
    message = Pool::Named("views").Spawn<TutorialMessageItem>("TutorialMessageItem", Object->Parent());
    message->SetText(Localization::Get(text));
    message->Object->SetScale({0, 0});
    Tweens::Scale(message->Object, {1, 1}, 0.4f).SetEase(Ease::OutBack);
}

void TutorialHand::Insist()
{
    if (!message) return;
    Tweens::Kill(message->Object);
    message->Object->SetScale({0.7f, 0.7f});
    Tweens::Scale(message->Object, {1, 1}, 0.4f).SetEase(Ease::OutBack);
}

// How far the row of a list reaches up beyond the middle of something that stands on it.
static float RowAbove(const Node& thing, const ScrollView& list)
{
    const Node* row = &thing;
    while (row != list.Object && row->Parent() != list.Object && row->Parent() != list.Content) row = row->Parent();
    return row->BoundsIn(thing).Max().Y - thing.LocalRect().Center().Y;
}

// Above what it speaks of, but below a card in a list and its buttons, so that what stands above them can be read, or above the whole
// card when there is no room. Near the top of the screen below the hand, or beside it in a corner.
void TutorialHand::MoveMessage(Vec2 target)
{
    constexpr float OverCard = 110, OverButton = 10, UnderHand = 56, BesideHand = 18, UnderButton = 18, Edge = 4;
    Node& bubble = *message->Object;
    const Node& screen = *bubble.Parent();
    Vec2 half = screen.Size() / 2, size = bubble.Size(), aim = screen.ToLocal(target);
    float high = shown.At->Size().Y / 2 + OverButton;
    float above = aim.Y + (shown.IsDrag ? OverCard : high), below = aim.Y - std::max(UnderHand, shown.IsDrag ? 0 : high) - size.Y;
    const ScrollView* list = shown.IsDrag ? nullptr : shown.At->GetAbove<ScrollView>();
    bool isCard = !shown.IsDrag && (high > UnderHand || list) && below >= Edge - half.Y;
    if (list && !isCard) above = std::min(aim.Y + RowAbove(*shown.At, *list) + OverButton, half.Y - Edge - size.Y);
    bool isAbove = !isCard && aim.Y < half.Y * 0.4f && above + size.Y <= half.Y - Edge;
    float x = std::clamp(aim.X, size.X / 2 + Edge - half.X, half.X - size.X / 2 - Edge);
    if (!isAbove && aim.X + size.X / 2 > half.X)
    {
        bubble.SetPosition({aim.X - BesideHand - size.X / 2, aim.Y - UnderButton - size.Y});
        return message->PointNowhere();
    }
    bubble.SetPosition({x, isAbove ? above : below});
    message->Point(isAbove, aim.X - x);
}

}
