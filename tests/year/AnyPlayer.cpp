/*
 * Plays the game by chance, through the views that a player would use. Play moves the stage in
 * small frames, watches in each whether a story has fallen silent, and gives Act a turn in every
 * fourth. Act asks its handlers in a fixed order, from questions that cover the screen to free
 * moves on the island, and the first that answers true ends the turn. What is noted goes to the
 * log, the tally and the last steps together, and Stuck tells the caller that a story can't be
 * carried on.
 */
#include "year/AnyPlayer.h"

#include "app/GardenFinger.h"
#include "content/records/Assignment.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/records/recipes/ShopItem.h"
#include "content/store/Collection.h"
#include "engine/core/Log.h"
#include "engine/input/Button.h"
#include "engine/input/Onlooker.h"
#include "garden/host/DialogGarden.h"
#include "garden/host/DialogGardenWinter.h"
#include "island/build/BuildDialView.h"
#include "island/forage/ForageDialView.h"
#include "island/labor/LaborDialView.h"
#include "island/map/ExploreMapView.h"
#include "island/people/PeopleView.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Work.h"
#include "settings/SettingsView.h"
#include "shell/LaborTrackerView.h"
#include "shop/MissingView.h"
#include "shop/ShopView.h"
#include "shop/store/StampSheet.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryManager.h"
#include "story/StoryPage.h"
#include "story/StoryReader.h"
#include "story/fight/FightView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/HoldButton.h"

#include <algorithm>
#include <fmt/format.h>
#include <fmt/ranges.h>
#include <iterator>
#include <set>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

// A view that doesn't exist counts as closed, so an instance may be passed on without a check.
static bool IsOpen(const DialogView* dialog)
{
    return dialog && dialog->IsVisible();
}

static bool IsGardening()
{
    return IsOpen(DialogGarden::instance.Get()) || IsOpen(DialogGardenWinter::instance.Get());
}

// The tally goes by the first word: "attacks" counts as itself, and "answers x with 1 of 3" counts
// under "answers". Log and tally come before the push, which moves the text away.
void AnyPlayer::Note(std::string what)
{
    constexpr size_t Remembered = 25;
    Log::Info(what);
    ++Done[what.substr(0, what.find(' '))];
    steps.push_back(std::move(what));
    if (steps.size() > Remembered) steps.pop_front();
}

std::string AnyPlayer::LastSteps() const
{
    return fmt::format("{}", fmt::join(steps, "\n"));
}

// Play(5) makes about 25 frames and so six turns at the most. Handlers that run the stage
// themselves, as Garden does, use up the same time and leave fewer.
void AnyPlayer::Play(double seconds)
{
    constexpr double Frame = 0.2;
    constexpr int FramesOfThought = 4;
    int frames = 0;
    for (double end = Time::Now() + seconds; Time::Now() < end; stage.Step(Frame))
    {
        WatchStory(Frame);
        // The frame is counted even while the game isn't ready, so a turn that falls there is
        // dropped and not made up for.
        if (++frames % FramesOfThought == 0 && Game::IsReady()) Act();
    }
}

// Adds up the time in which stories wait but no page, fight or garden is open. One frame with
// something open, or with no story, starts again from zero. With frames of 0.2 seconds it takes
// about 150 silent ones in a row to set Stuck.
void AnyPlayer::WatchStory(double seconds)
{
    constexpr double Longest = 30;
    const StoryBook* book = StoryManager::instance ? StoryManager::instance->Current() : nullptr;
    bool isOpen = (book && book->Page()) || IsOpen(FightView::instance.Get()) || IsGardening();
    silence = isOpen || !StoryManager::HasStoryies() ? 0 : silence + seconds;
    if (silence > Longest) Stuck = StoryManager::LastStoryId() + " is told, and there is nothing to answer";
}

void AnyPlayer::Act()
{
    if (AnswerQuestion() || Fight() || AnswerStory() || Garden()) return;
    if (GameNavigation::Count()) return Sometimes(0.5f) ? TapAnything() : GameNavigation::Back();
    // One draw decides for an island with nothing open: 0.52 calls somebody back, 0.57 shops, 0.7
    // taps, and from 0.8 on the turn passes with nothing done.
    float what = chance.Value();
    if (what < 0.5f) return SendEverybody();
    if (what < 0.55f) return CallBack();
    if (what < 0.6f) return Shop();
    if (what < 0.8f) TapAnything();
}

// ---- Questions and stories

bool AnyPlayer::AnswerQuestion()
{
    if (StampSheet* sheet = StampSheet::instance.Get(); sheet && sheet->IsShown())
    {
        Note("stamps");
        // Without a yes to click, the answer is no and nothing is drawn from chance.
        sheet->yes->IsShown() && Sometimes(0.7f) ? sheet->OnYesClick() : sheet->OnNoClick();
        return true;
    }
    if (IsOpen(ConfirmationView::instance.Get()))
    {
        Note("confirms");
        Sometimes(0.7f) ? ConfirmationView::instance->OnClickOk() : ConfirmationView::instance->OnClickCancel();
        return true;
    }
    if (IsOpen(LaborTrackerView::instance.Get())) // stories wait behind it
    {
        Note("reads what was made");
        GameNavigation::Back();
        return true;
    }
    if (IsOpen(MissingView::instance.Get()))
    {
        Note("misses something");
        Sometimes(0.4f) ? MissingView::instance->Purchase() : MissingView::Close();
        return true;
    }
    return false;
}

// Attacking means holding the button down. If it isn't held, it is pressed whatever was drawn;
// later a draw below 0.3 lets go and presses anew, and one between 0.3 and 0.95 just keeps
// holding. A draw of 0.99 escapes, or heals when there is no escape to be seen. The answer is true
// even if nothing was done, so no other handler acts during a fight.
bool AnyPlayer::Fight()
{
    FightView* view = FightView::instance.Get();
    if (!IsOpen(view)) return false;
    PointerEvent pointer;
    float what = chance.Value();
    if (!view->attack->IsPressed() || what < 0.3f)
    {
        Note("attacks");
        if (view->attack->IsPressed()) view->attack->OnPointerUp(pointer);
        view->attack->OnPointerDown(pointer);
    }
    else if (what > 0.98f && view->escape->Object->IsShown())
    {
        Note("escapes");
        view->escape->OnPointerDown(pointer);
        view->escape->OnPointerUp(pointer);
    }
    else if (what > 0.95f && view->heal->Object->IsShown())
    {
        Note("heals in a fight");
        view->heal->OnPointerDown(pointer);
        view->heal->OnPointerUp(pointer);
    }
    return true;
}

bool AnyPlayer::AnswerStory()
{
    const StoryBook* book = StoryManager::instance ? StoryManager::instance->Current() : nullptr;
    // Shared, so the page outlives Select even if the story moves on.
    std::shared_ptr<StoryPage> page = book ? book->Page() : nullptr;
    if (!page || page->Choices.empty()) return false;
    constexpr int Many = 100;
    // Counts answers in a row to the same page; another page starts from zero. The first answer
    // gives 0, so the 102nd is the one that sets Stuck. The old page is only compared by its
    // address and may be long gone.
    answers = page.get() == std::exchange(this->page, page.get()) ? answers + 1 : 0;
    if (answers > Many) Stuck = "no answer to " + book->Id() + " can be given";
    int answer = chance.Range(0, int(page->Choices.size()));
    Note(fmt::format("answers {} with {} of {}", book->Id(), answer + 1, page->Choices.size()));
    page->Choices[size_t(answer)]->Select();
    return true;
}

// ---- Gardens

bool AnyPlayer::Garden()
{
    if (!IsGardening()) return false;
    float what = chance.Value();
    if (what < 0.2f)
    {
        Note("gardens");
        try
        {
            stage.Run(2);
            GardenFinger::PlayLevel(stage);
        }
        catch (const std::exception& failure) // something came between, or the level was lost
        {
            // A failed level is noted and play goes on; the turn still counts as used.
            Note(fmt::format("stops gardening: {}", failure.what()));
        }
    }
    else if (what < 0.8f)
        TapAnything();
    else
        GameNavigation::Back();
    return true;
}

// ---- Work

template<class T, class Dial> static bool SendBy(Dial* dial, Data::Base* place, Data::Person* person)
{
    // A place of another kind gives null here, which lets Send try the four dials one after
    // another until the fitting one takes it.
    T* own = As<T>(place);
    auto* card = own && dial ? dial->Get(own) : nullptr;
    if (!card || !card->Object->IsActive()) return false;
    dial->Select(own);
    dial->Focus(own);
    dial->Refresh(); // as when the player has looked there
    // CanAssign is told only the person, so the dial must have been turned to the place before.
    if (!dial->CanAssign(person)) return false;
    dial->Assign(person);
    return true;
}

// Half of the time only places to explore or build are considered. Up to twelve are drawn from
// those that are open, and the first that accepts the person ends the search; false means that
// nobody was sent.
bool AnyPlayer::Send(Data::Person* person)
{
    constexpr int Tries = 12;
    const bool isCurious = Sometimes(0.5f);
    std::vector<Data::Location*> places;
    for (const char* group : {"explore", "build", "forage", "labor"})
        for (auto* place : Collection::GetGroup<Data::Location>(group))
            if (!Logic::LockExtension::IsLocked(place) && !Logic::LockExtension::IsBlacklisted(place) &&
                (!isCurious || Is<Data::Explore>(place) || Is<Data::Build>(place)))
                places.push_back(place);
    for (int tries = 0; tries < Tries && !places.empty(); ++tries)
    {
        Data::Location* place = chance.TakeOne(places);
        if (!SendBy<Data::Explore>(GameMember::Find<ExploreMapView>(), place, person) &&
            !SendBy<Data::Build>(GameMember::Find<BuildDialView>(), place, person) &&
            !SendBy<Data::Forage>(GameMember::Find<ForageDialView>(), place, person) &&
            !SendBy<Data::Labor>(GameMember::Find<LaborDialView>(), place, person))
            continue;
        Note(fmt::format("sends {} to {}", person->Id.View(), place->Id.View()));
        return true;
    }
    return false;
}

void AnyPlayer::SendEverybody()
{
    // The list is fetched once, before the first is sent, because sending changes who is free.
    std::vector<Data::Person*> free = GameMember::Find<PeopleView>()->Group().VisibleModels();
    for (Data::Person* person : free) Send(person);
}

void AnyPlayer::CallBack()
{
    std::vector<Data::Person*> seated = Collection::GetGroup<Data::Person>("person");
    // Works on its own copy of the group. The test for an assignment has to come first, as idle
    // people have none to ask for a location.
    std::erase_if(seated, [](const Data::Person* person) { return !person->Assignment || !Is<Data::Labor>(person->Assignment->Location); });
    if (seated.empty()) return;
    Data::Person* person = chance.OneOf(seated);
    Note(fmt::format("calls {} back", person->Id.View()));
    Logic::Work::Remove(person->Assignment->Location, person);
}

// ---- Gems

void AnyPlayer::Shop()
{
    constexpr Data::ShopItemType Tabs[] = {Data::ShopItemType::Gem, Data::ShopItemType::Resource, Data::ShopItemType::Person};
    Note("shops");
    GameMember::Find<ShopView>()->Open(chance.OneOf(Tabs));
}

static bool MayTap(const Node& node)
{
    return !node.GetAbove<SettingsView>() && node.Name.find("settings") == std::string::npos;
}

// A hidden node ends its branch, but one that is shown and merely can't be seen is still searched,
// since its children may be visible.
static void ListButtons(const Node& node, const Onlooker& eyes, std::vector<const Node*>& buttons)
{
    if (!node.IsShown()) return;
    const Button* button = eyes.Sees(node) ? node.Get<Button>() : nullptr;
    if (button && button->IsInteractable() && MayTap(node)) buttons.push_back(&node);
    for (const Node* child : node.LiveChildren()) ListButtons(*child, eyes, buttons);
}

void AnyPlayer::TapAnything()
{
    Onlooker eyes;
    std::vector<const Node*> buttons;
    for (const Node* root : stage.Roots()) ListButtons(*root, eyes, buttons);
    if (buttons.empty()) return;
    std::set<std::string> names; // one of many that are alike isn't likelier than one alone
    for (const Node* button : buttons) names.insert(button->Name);
    // The name is drawn first, then one of its bearers. With ten buttons "slot" and one "close",
    // "close" is tapped in half of the cases and each "slot" in a twentieth.
    const std::string name = *std::next(names.begin(), chance.Range(0, int(names.size())));
    std::erase_if(buttons, [&](const Node* button) { return button->Name != name; });
    const Node& button = *chance.OneOf(buttons);
    // Noted before the tap, which may take the node away.
    Note("taps " + (button.Parent() ? button.Parent()->Name + "/" : "") + button.Name);
    try
    {
        stage.Tap(button);
    }
    catch (const std::exception&) // something covers it
    {
    }
}

}
