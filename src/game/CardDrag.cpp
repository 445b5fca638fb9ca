#include "game/CardDrag.h"

#include "content/language/Localization.h"
#include "content/language/Texts.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/letters/Label.h"
#include "game/DropDirection.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::Dial;

static void Scale(Node* card, float size)
{
    Tweens::Kill(card);
    Tweens::Scale(card, {size, size}, 0.3f).SetEase(Ease::InOutBack);
}

void CardDrag::ListenTo(PeopleView& stack)
{
    people = stack;
    stack.onDown.Add(this, &CardDrag::OnPeopleDown);
    stack.onDrag.Add(this, &CardDrag::OnPeopleDrag);
    stack.onUp.Add(this, &CardDrag::OnPeopleUp);
    stack.OnCancel.Add(this, &CardDrag::CancelDrag);
}

// ---- In the hand ----

void CardDrag::OnPeopleDown(PointerEvent& pointer, PersonView* card)
{
    if (dragCard) CancelDrag();
    card->dragVelocity = {};
    current = pointer.In(*card->Object->Parent());
    start = current - card->Object->LocalPosition();
    sampled = 0;
    Scale(card->Object, peopleScale);
    people->SetShowBottomCard(true);
    GameMember::ForEachDial([](AnyDialView& dial) { dial.HandleView()->ShowHandleTitle(); });
    BubbleManagerView::RemoveAllBubbles();
    dragCard = card;
}

void CardDrag::OnPeopleDrag(PointerEvent& pointer, PersonView* card)
{
    current = pointer.In(*card->Object->Parent());
    Follow(*card->Object);
    Preview(*card, Target(*card->Object));
}

// The finger stays where it took the card, also while that gets smaller.
void CardDrag::Follow(Node& card) const
{
    card.SetLocalPosition(current - start * card.Scale().X);
}

// The place that a dial's handle shows.
static Data::Location* PlaceOf(const AnyDialView* dial)
{
    return dial ? dial->HandleView()->Model() : nullptr;
}

// The handle, or what stands in for it while there are no places.
static bool IsHandleAt(const AnyDialView& dial, Vec2 place)
{
    const BasicHandleView* handle = dial.HandleView();
    const Node* shown = PlaceOf(&dial) || !handle->emptyHandle ? handle->Object : handle->emptyHandle->Object;
    return shown->LocalRect().Contains(shown->ToLocal(place));
}

Dial CardDrag::DialAt(Vec2 place, Vec2 finger) const
{
    Vec2 stack = people->Object->WorldPosition();
    if ((place - stack).Length() < dragThreshold) return Dial::None;
    for (Vec2 at : {place, finger})
        for (Dial dial : {Dial::Forage, Dial::Labor, Dial::Explore, Dial::Build})
            if (const AnyDialView* view = GameMember::DialAt(dial); view && IsHandleAt(*view, at)) return dial;
    return DropDirection(stack, place, people->canvas->Object->Size(), dragThreshold);
}

Dial CardDrag::Target(const Node& card) const
{
    return DialAt(card.WorldPosition(), card.Parent()->ToWorld(current));
}

void CardDrag::Preview(PersonView& card, Dial target)
{
    AnyDialView* view = GameMember::DialAt(target);
    card.SetPotentialDrop(PlaceOf(view));
    GameMember::ForEachDial([&](AnyDialView& dial) { dial.HandleView()->OnPersonCardHover(&dial == view ? card.Model() : nullptr); });
}

void CardDrag::EndPreview(PersonView& card)
{
    Preview(card, Dial::None);
    GameMember::ForEachDial([](AnyDialView& dial) { dial.HandleView()->HideHandleTitle(); });
}

// ---- Let go ----

// A dial without places has words for that. The person who was to go there repeats them.
static bool SayNothingIsThere(const AnyDialView& dial, Node* card)
{
    const EmptyHandleView* empty = dial.HandleView()->emptyHandle;
    if (empty) BubbleManagerView::AddBubble(empty->Object->GetBelow<Label>()->Content(), card);
    return false;
}

static bool Send(AnyDialView* dial, Data::Person* person, Node* card)
{
    const DialogCanvas* dialogs = Game::Instance() ? Game::Instance()->dialogCanvas : nullptr;
    if (!dial || (dialogs && dialogs->IsShadeSeen())) return false; // a story has come over the place
    if (!PlaceOf(dial)) return SayNothingIsThere(*dial, card);
    if (!dial->CanAssign(person)) return false; // the player was told why
    Tweens::Kill(card);                         // it leaves as it is
    dial->Assign(person);
    return true;
}

void CardDrag::OnPeopleUp(PointerEvent&, PersonView* card)
{
    constexpr float AlmostNothing = 4;
    EndPreview(*card);
    if ((current - start).Length() < AlmostNothing && !Game::IsTutorialSpeaking())
        BubbleManagerView::AddBubble(Localization::Get(Texts::DragMe), card->Object); // a mere tap
    card->dragVelocity = ThrowVelocity();
    Scale(card->Object, 1);
    if (Send(GameMember::DialAt(Target(*card->Object)), people->CurrentModel(), card->Object))
        OnPeopleDrop();
    else
        dragEase = true;
}

Vec2 CardDrag::ThrowVelocity() const
{
    constexpr float Swing = 1.2f;
    if (sampled < 2) return {};
    const PositionTime& first = samples[sampled > samples.size() ? sampled % samples.size() : 0];
    const PositionTime& last = samples[(sampled - 1) % samples.size()];
    float seconds = float(last.time - first.time);
    return seconds > 0 ? (last.position - first.position) * (Swing / seconds) : Vec2{};
}

void CardDrag::OnPeopleDrop()
{
    dragCard = nullptr;
    dragEase = false;
    people->SetShowBottomCard(false);
}

// The card is taken away: out of the hand, or while it flies home.
void CardDrag::CancelDrag()
{
    if (!dragCard) return;
    EndPreview(*dragCard);
    dragCard->Object->SetLocalPosition({});
    Tweens::Complete(dragCard->Object);
    dragCard->Object->SetScale({1, 1});
    OnPeopleDrop();
}

// ---- Each frame ----

void CardDrag::LateStep()
{
    constexpr float FlightSeconds = 0.2f, Slow = 2, Near = 2;
    if (!dragCard) return;
    Node& card = *dragCard->Object;
    if (!dragEase)
    {
        Follow(card);
        samples[sampled++ % samples.size()] = {card.LocalPosition(), Time::RealNow()};
        return;
    }
    card.SetLocalPosition(Damp(card.LocalPosition(), {}, dragCard->dragVelocity, FlightSeconds, Time::Delta()));

    // At the turning point of a throw it is slow, too.
    if (dragCard->dragVelocity.Length() >= Slow || card.LocalPosition().Length() > Near) return;
    card.SetLocalPosition({});
    OnPeopleDrop();
}

}
