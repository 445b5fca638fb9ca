#include "island/people/PeopleView.h"

#include "content/records/people/Bird.h"
#include "content/records/places/Build.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/sound/Sound.h"
#include "island/people/PeopleIndicator.h"
#include "island/people/PersonView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/work/Work.h"
#include "ui/dials/AnyDialView.h"
#include "ui/dials/DialHandles.h"
#include "ui/effects/EffectsView.h"
#include "ui/effects/GenieEffect.h"
#include "ui/game/Game.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;
using Data::Person;

static constexpr const char* GroupId = "person";
static constexpr int RestingOrder = 100, HeldOrder = 1000; // of the canvas: a held card is above all dials

static bool IsFree(const Person* person)
{
    return !LockExtension::IsSealed(person) && !LockExtension::IsLocked(person) && !PersonExtension::IsBusy(person) &&
           !PersonExtension::IsDead(person);
}

// Where the cards of people fly who go to a place or come from it, or null.
static Node* HandleOf(const Data::Location* location)
{
    AnyDialView* dial = GameMember::DialAt(DialOf(location));
    return dial && dial->HandleView() && dial->HandleView()->peopleView ? dial->HandleView()->peopleView->Object : nullptr;
}

// ---- Games come and go ----

void PeopleView::OnCreate()
{
    GameMember::Join(Place::PeopleView, this);
}

void PeopleView::Init()
{
    groupControls->OnNavigateLeft.Add(this, &PeopleView::CycleLeft);
    groupControls->OnNavigateRight.Add(this, &PeopleView::CycleRight);

    modelGroup.Filter = &IsFree;
    modelGroup.OnLoad.Add(this, &PeopleView::OnPeopleLoad);
    modelGroup.OnChange.Add(this, &PeopleView::OnPeopleChange);
    viewGroup.OnLoad.Add(this, &PeopleView::Refresh);
    viewGroup.OnChange.Add(this, &PeopleView::Refresh);
    viewGroup.OnSelected.Add(this, &PeopleView::OnSelected);

    Work::OnPeopleAdd.Add(this, &PeopleView::Recount);
    Work::OnPeopleRemove.Add(this, &PeopleView::Recount);
    Collection::OnAdded.Add(this, &PeopleView::OnObjectAdded);
    Collection::OnRemoved.Add(this, &PeopleView::OnObjectRemoved);
    Collection::OnChanged.Add(this, &PeopleView::OnObjectChanged);
}

void PeopleView::Load()
{
    modelGroup.Load(Collection::GetGroup<Person>(GroupId));
}

void PeopleView::Unload()
{
    StopRoutines(); // also of those who are on their way unseen
    while (!animations.empty()) EndFlight(animations.begin()->first);
    Drop(topView);
    Drop(bottomView);
    modelGroup.ClearWithoutNotify();
    viewGroup.ClearWithoutNotify();
    shouldRefresh = false;
}

// The person who was on top when the game was left is on top again. Loading the group chooses
// somebody, too, so the saved choice is read before.
void PeopleView::OnPeopleLoad(const Change& change)
{
    Person* remembered = Collection::GetSelected<Person>(GroupId);
    viewGroup.ClearWithoutNotify();
    viewGroup.Load(change.Added);
    viewGroup.Select(remembered);
}

void PeopleView::OnSelected(Person* person)
{
    Collection::SetSelected(GroupId, person);
    Refresh();
}

void PeopleView::OnObjectAdded(Data::Base* object)
{
    if (Person* person = As<Person>(object)) modelGroup.Add(person);
}

void PeopleView::OnObjectRemoved(Data::Base* object)
{
    if (Person* person = As<Person>(object)) modelGroup.Remove(person);
}

void PeopleView::OnObjectChanged(Data::Base* object)
{
    if (!As<Person>(object)) return;
    Recount();
    Refresh();
}

// ---- Stepping through the cards ----

void PeopleView::CycleLeft()
{
    viewGroup.NavigateLeft();
    Sound::Play("card_swap");
}

void PeopleView::CycleRight()
{
    viewGroup.NavigateRight();
    Sound::Play("card_swap");
}

void PeopleView::CycleTo(Person* person)
{
    viewGroup.Select(person);
}

void PeopleView::SetShowBottomCard(bool show)
{
    showBottomCard = show;
    if (!show) dragingView = nullptr;
    if (bottomView) bottomView->Object->SetActive(show);
}

void PeopleView::Kill()
{
    Person* person = CurrentModel();
    if (!person) return;
    Data::EnergyModifier blow;
    blow.Current = -100'000'000;
    PersonExtension::Add(person, blow);
    Refresh();
}

// ---- The top card in the player's hand ----

void PeopleView::OnCardDown(PointerEvent& pointer, PersonView* view)
{
    canvas->Order = HeldOrder;
    Sound::Play("card_pickup");
    onDown.Raise(pointer, view); // ends its flight when it was caught on the way home
    dragingView = view;
    Layout();
}

void PeopleView::OnCardDrag(PointerEvent& pointer, PersonView* view)
{
    onDrag.Raise(pointer, view);
}

void PeopleView::OnCardUp(PointerEvent& pointer, PersonView* view)
{
    canvas->Order = RestingOrder;
    Sound::Play("card_throw");
    onUp.Raise(pointer, view);
    if (!showBottomCard) dragingView = nullptr; // nothing flies the card home
    Layout();
}

void PeopleView::TakeAway()
{
    dragingView = nullptr;
    canvas->Order = RestingOrder;
    OnCancel.Raise();
    Refresh();
}

// ---- People come and go ----

// The bag is set down when the card has arrived.
static Routine Greet()
{
    co_await Wait(0.5f);
    Sound::Play("person_join");
}

void PeopleView::OnPeopleChange(const Change& change)
{
    Game::ToggleHandles();

    // Of several people who come home together, only one is seen to fly in. When they have finished
    // a building, they wait a little, so that the player sees that first.
    for (Person* person : change.Added)
    {
        auto* building = As<Data::Build>(person->FromLocation);
        float pause = building && building->Tier && building->Tier->Visible && Logic::BaseExtension::IsFull(building->Amount) ? 1.2f : 0;
        if (person == change.Added.back())
            FlyIn(person, HandleOf(person->FromLocation), pause, 0.7f, 0.9f);
        else
            ComeUnseen(person, pause + 0.9f); // in the same frame, below the one who is seen
    }
    auto isNew = [](Person* person)
    { return !person->FromLocation && !As<Data::Bird>(person) && !LockExtension::IsOldEnough(person, TimeSpan::FromSeconds(2)); };
    if (std::ranges::any_of(change.Added, isNew)) Run(Greet());
    for (Person* person : change.Removed) Leave(person);

    Game::HideCampViewReminder(modelGroup.Count());
    Refresh();
}

void PeopleView::AnimateBirds(const std::vector<Data::Bird*>& birds, Node* from, float delay)
{
    static constexpr int SeenBirds = 4;
    for (int number = 1; Data::Bird * bird : birds)
    {
        viewGroup.Remove(bird);
        if (number <= SeenBirds)
            FlyIn(bird, from, delay, 1.2f, 1.3f);
        else
            ComeUnseen(bird, delay + 1.1f); // below the last one who is seen
        if (number++ < SeenBirds) delay += 0.2f;
    }
    Refresh();
}

PersonAnimation& PeopleView::SetOut(Person* person, PersonAnimationType type, PersonView* card)
{
    CancelFlight(person); // who is on the way home and called away turns back
    int order = int(animations.size());
    if (card) card->SetInteract(type == PersonAnimationType::Add); // a finger must not take whom it covers
    PersonAnimation& flight = animations[person];
    flight.view = card;
    flight.type = type;
    flight.order = order;
    return flight;
}

void PeopleView::FlyIn(Person* person, Node* from, float delay, float moveSeconds, float scaleSeconds)
{
    PersonAnimation& flight = SetOut(person, PersonAnimationType::Add, MakeCard(person));
    Node* card = flight.view->Object;
    if (from) card->SetWorldPosition(from->WorldPosition());
    card->SetScale({0, 0});
    Tweens::Move(card, {}, moveSeconds).SetEase(Ease::OutBack).SetDelay(delay);
    Tweens::Scale(card, {1, 1}, scaleSeconds).SetEase(Ease::OutBack).SetDelay(delay);
    Run(flight.flight, Arrive(person, delay + scaleSeconds));
}

void PeopleView::ComeUnseen(Person* person, float seconds)
{
    Run(SetOut(person, PersonAnimationType::Add, nullptr).flight, Arrive(person, seconds));
}

// Whoever is seen to be there can be taken: the card settles as the top one, or behind the one that the player keeps in their hand.
Routine PeopleView::Arrive(Person* person, float seconds)
{
    constexpr float Settles = 0.3f;
    co_await Wait(seconds - Settles);
    std::swap(dragingView ? bottomView : topView, animations[person].view);
    EndFlight(person); // takes away the card that was there
    if (dragingView)
        viewGroup.InsertBehind(person);
    else
        viewGroup.Insert(viewGroup.CurrentIndex(), person);
}

void PeopleView::Leave(Person* person)
{
    bool isOnTop = topView && topView->Model() == person;
    PersonAnimation& flight = SetOut(person, PersonAnimationType::Remove, isOnTop ? std::exchange(topView, nullptr) : MakeCard(person));
    viewGroup.Remove(person);
    Node* place = HandleOf(person->ToLocation);
    Run(flight.flight, Vanish(person, place ? place->WorldPosition() : Vec2{}));
}

// A picture of the card is sucked into the place; the card itself is gone with the next frame.
Routine PeopleView::Vanish(Person* person, Vec2 place)
{
    Node* card = animations[person].view->Object;
    if (!PersonExtension::IsDead(person))
    {
        if (GenieEffect* effect = EffectsView::GenieEffect(card)) effect->Animate(Camera::View(Camera::Main())(place));
        card->SetActive(false);
    }
    co_await NextFrame();
    EndFlight(person);
}

void PeopleView::EndFlight(Person* person)
{
    auto flight = animations.extract(person);
    Drop(flight.mapped().view);
    person->FromLocation = person->ToLocation = nullptr;
}

void PeopleView::CancelFlight(Person* person)
{
    auto flight = animations.extract(person);
    if (flight.empty()) return;
    flight.mapped().flight.Stop();
    Drop(flight.mapped().view);
}

// ---- Layout ----

// On a narrow screen the cards get smaller: beside them, the handles of the dials must be seen. Large ones lie higher, above the name
// of what is being built.
void PeopleView::OnResize()
{
    constexpr float Card = 176, Handle = 70, Half = 83, Below = 75;
    float scale = std::min((Object->Size().X - 2 * Handle) / Card, 1.0f);
    containerTransform->SetScale({scale, scale});
    containerTransform->SetPosition({0, std::max(Half * scale - Below, 0.0f)});
}

void PeopleView::OnLateFrame()
{
    if (std::exchange(shouldRefresh, false)) Layout();
}

void PeopleView::Layout()
{
    if (!Total())
    {
        groupControls->Set(Current(), 0);
        Drop(topView);
        Drop(bottomView);
        OnPeopleCleared.Raise();                        // may hand out work at once
        Game::HideCampViewReminder(modelGroup.Count()); // some are on their way home
        return;
    }

    Person *first = viewGroup.Get(Current()), *second = Total() > 1 ? viewGroup.Get(Current() + 1) : nullptr;
    if (bottomView && bottomView->Model() != second) Drop(bottomView);
    if (!bottomView && second) bottomView = MakeCard(second);
    if (bottomView) bottomView->SetInteract(false);
    if (topView && topView->Model() != first) Drop(topView);
    if (!topView) topView = MakeCard(first);
    if (!topView->onDown)
    {
        topView->onDown = {this, &PeopleView::OnCardDown};
        topView->onDrag = {this, &PeopleView::OnCardDrag};
        topView->onUp = {this, &PeopleView::OnCardUp};
        topView->onLost = {this, &PeopleView::TakeAway};
    }
    Arrange();

    groupControls->Set(Current(), Total());
    topView->Refresh();
    if (bottomView) bottomView->Refresh();
    if (AnyDialView* labor = GameMember::DialAt(Place::LaborView); labor && labor->HandleView()) labor->HandleView()->Refresh();
}

// From back to front: the second card, the arrows, the top card, those who fly. A held card is before them all.
void PeopleView::Arrange()
{
    if (bottomView)
    {
        bottomView->Object->SetActive(showBottomCard);
        bottomView->Object->ToFront();
    }
    groupControls->Object->ToFront();
    if (!dragingView) topView->Object->ToFront();

    std::vector<const PersonAnimation*> flights;
    for (auto& [person, flight] : animations)
        if (flight.view) flights.push_back(&flight);
    std::ranges::sort(flights, {}, &PersonAnimation::order);
    for (const PersonAnimation* flight : flights) flight->view->Object->ToFront();

    if (dragingView) topView->Object->ToFront();
}

PersonView* PeopleView::MakeCard(Person* person)
{
    const char* kind = person->Generated == "bird" ? "PersonBirdView" : "PersonView";
    PersonView* card = Pool::Named("views").Spawn<PersonView>(kind, containerTransform);
    card->Init();
    card->SetModel(person);
    return card;
}

void PeopleView::Drop(PersonView*& view)
{
    PersonView* card = std::exchange(view, nullptr);
    if (!card) return;
    if (card == dragingView) TakeAway();
    Tweens::Kill(card->Object);
    card->Clear();
    card->Forget();
    Pool::Named("views").Return(card->Object);
}

}
