#include "game/Joining.h"

#include "content/language/Localization.h"
#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/recipes/Story.h"
#include "island/build/BuildDialView.h"
#include "island/forage/ForageDialView.h"
#include "island/map/ExploreMapView.h"
#include "island/people/PeopleView.h"
#include "island/people/PersonView.h"
#include "rules/Show.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/Refusal.h"
#include "rules/work/Hourglass.h"
#include "shell/LaborTrackerView.h"
#include "shop/MissingView.h"
#include "shop/ResourceListView.h"
#include "shop/store/BillingManager.h"
#include "story/StoryManager.h"
#include "story/fight/FightView.h"
#include "tutorial/TutorialView.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dials/DialHandles.h"
#include "ui/game/Game.h"
#include "ui/messages/BubbleManagerView.h"
#include "ui/messages/ToastView.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

#include <cmath>

namespace ThornwakeIsland
{

using Logic::Dial;

// ---- Shown anew ----

static void ShowStocks()
{
    GameMember::Redraw(Place::ResourcesView);
}

static void ShowPeople()
{
    GameMember::Redraw(Place::PeopleView);
}

static void ShowPlaces(Dial dial)
{
    if (AnyDialView* view = GameMember::DialAt(dial)) view->Refresh();
}

// ---- Queued ----

static void ShowChanged(const std::vector<Data::Base*>& objects)
{
    for (BasicView* view : Game::GetGroupsToBeRefreshed(objects)) AnimationSequence::Add(view, view->RefreshDelay(0.2f, 0));
}

// Shows a view anew, after all that is queued for the view `after`.
static void Redraw(Place view, float delay, Place after)
{
    if (BasicView* shown = GameMember::ViewAt(view)) AnimationSequence::Add(GameMember::ViewAt(after), shown->RefreshDelay(delay, 0));
}

static void ShowPartsInUse()
{
    Redraw(Place::ExploreView, 0.2f, Place::ExploreView);
    Redraw(Place::BuildView, 0.2f, Place::BuildView);
}

static void ShowCamp()
{
    Redraw(Place::CampView, 0.2f, Place::CampView);
}

static void ShowBuildings()
{
    Redraw(Place::BuildView, 0.5f, Place::CampView);
}

static void ShowCloseDials()
{
    AnimationSequence::Add(Game::MainView(), Game::CloseToMain());
}

static Engine::Node* HandleOf(Dial dial)
{
    const AnyDialView* view = GameMember::DialAt(dial);
    return view ? view->HandleView()->AnimationTarget() : nullptr;
}

// The new place's icon flies from where its discovery was made to the dial that shows it from now on.
static void ShowDiscovery(Data::Base* origin, const Data::Base* place)
{
    const auto* story = As<Data::Story>(origin);
    Data::Base* source = story ? story->Location : origin;
    if (auto* site = As<Data::Explore>(source)) ExploreMapView::ShowFinder(site);
    Dial from = Logic::DialOf(source), to = Logic::DialOf(place);
    if (from == Dial::None || from == Dial::Forage || from == to || to == Dial::Explore) return;
    AnimationSequence::AnimateIcon(Game::MainView(), place, HandleOf(from), HandleOf(to), 1, 1, 0, false);
}

static void ShowWorkDone(const Data::Location* place)
{
    AnyDialView* dial = GameMember::DialAt(Logic::DialOf(place));
    if (!dial) return;
    dial->PlaySoundComplete();
    AnimationSequence::Add(dial, dial->RefreshDelay(0, 0));
}

static void ShowBuilt(Data::Build* site)
{
    if (BuildDialView* dial = GameMember::Find<BuildDialView>()) dial->ShowBuilt(site);
}

// What was gathered flies from the handle to the store, and the handle of the empty spot burns.
static void ShowGathered(Data::Forage* spot, Data::Item* item)
{
    ForageDialView* dial = GameMember::Find<ForageDialView>();
    if (!dial) return;
    AnimationSequence::Add(dial, Game::CloseToMain(), dial->SelectDelay(spot, 0), dial->FocusDelay(spot, 0));
    ResourceListView* store = GameMember::Find<ResourceListView>();
    if (const ResourceView* stock = store ? store->GetView(As<Data::Resource>(item)) : nullptr)
        AnimationSequence::AnimateIcon(dial, item, dial->HandleView()->AnimationTarget(), stock->AnimationTarget(), 5, 0.8f, 0, true);
    AnimationSequence::Add(dial, dial->BurnDelay(0, 0, 0.4f), dial->CloseHandleForBurn(0, 0.4f));
}

// The potion flies to the dial where it can be taken, but not in the middle of a fight, where the player wouldn't see it.
static void ShowPotion()
{
    const AnyDialView *from = GameMember::DialAt(Dial::Build), *to = GameMember::DialAt(Dial::Forage);
    if (!from || !to || FightView::IsShown()) return;
    ShowCloseDials();
    AnimationSequence::AnimateIcon(GameMember::ViewAt(Place::ResourcesView), "consumables_potion_red", HandleOf(Dial::Build),
                                   HandleOf(Dial::Forage), 1, 1, 0, false);
}

// ---- At once ----

static void ShowCard(Data::Person* person)
{
    if (PeopleView* people = GameMember::Find<PeopleView>()) people->CycleTo(person);
}

static void ShowRefused(const Logic::Refusal& refusal)
{
    if (AnyDialView* dial = GameMember::DialAt(refusal.Bounces); dial && dial->HandleView()) dial->HandleView()->BounceBack();
    PersonView* card = GameMember::Find<PeopleView>() ? GameMember::Find<PeopleView>()->CurrentView() : nullptr;
    if (refusal.Says && card) BubbleManagerView::AddBubble(Localization::Get(refusal.Says), card->Object);
    if (refusal.Toast) ToastView::AddToastMessage(Localization::Get(refusal.Toast));
    if (refusal.Missing) MissingView::Show(refusal.Missing);
    if (!refusal.Says && !refusal.Toast && !refusal.Missing) TutorialView::Insist(); // it was the tutorial that refused
}

// What waits until the player has read all stories to their end.
static void ToastAfterStories(std::function<std::string()> words)
{
    ToastView::AddToastAfter([] { return !StoryManager::IsAnythingTold(); }, std::move(words), 4);
}

// Most people fall in a story.
static void ShowResting(const Data::Person* person, TimeSpan left)
{
    if (!person->DescriptionInfo) return;
    auto words = [name = person->DescriptionInfo->Title, back = Data::Hourglass::ProjectedNow() + left]
    {
        constexpr int IsResting = 30792; // with the name and the time
        TimeSpan still = back - Data::Hourglass::ProjectedNow();
        return still.Ticks > 0 ? Localization::Format(IsResting, {name.View(), DisplayUtil::ToString(still, false, true, true)}) : "";
    };
    ToastAfterStories(words);
}

static void ShowUnfolded(Data::Person* helper)
{
    constexpr int WasInTheParcel = 42831; // with the name
    constexpr float WhenTheGiftIsSeen = 3;
    ShowCard(helper);
    ToastView::AddToastMessageDelayed(Localization::Format(WasInTheParcel, {helper->DescriptionInfo->Title.View()}), WhenTheGiftIsSeen, 5);
}

// The player may spend some in a story before it is said.
static void ShowWontFit(const std::vector<std::pair<const Data::Item*, float>>& rest)
{
    std::vector<std::pair<Text, float>> coming;
    for (auto [item, amount] : rest) coming.emplace_back(item->Id, amount + Logic::ItemExtension::Room(item));
    auto words = [coming]
    {
        constexpr int MakeRoom = 30795; // with the amounts
        std::string amounts;
        for (const auto& [id, amount] : coming)
        {
            auto* item = Data::Collection::GetObject<Data::Item>(id.View());
            const float tooMuch = item ? std::round(amount - Logic::ItemExtension::Room(item)) : 0;
            if (tooMuch >= 1)
                amounts += (amounts.empty() ? "" : ", ") + DisplayUtil::ToStringWhole(tooMuch) + " " +
                           DisplayUtil::ToString(Data::Collection::GetIcon(item, Data::Collection::IconType::Group));
        }
        return amounts.empty() ? "" : Localization::Format(MakeRoom, {amounts});
    };
    ToastAfterStories(words);
}

static void ShowNoRoom(const Delivery& gift)
{
    ToastAfterStories([words = DisplayUtil::ToString(gift)] { return words; });
}

static void ShowMissing(const std::shared_ptr<MissingInfo>& info)
{
    MissingView::Show(info);
}

static void ShowAskForGems(std::function<int()> price, const Data::Base* what)
{
    MissingView::Close();
    ConfirmationView::Show(&MissingManager::Confirm, std::move(price), what);
}

static void ShowStore(std::string_view sku)
{
    if (BillingManager* store = BillingManager::instance.Get()) store->Purchase(std::string(sku));
}

static void ShowTimeAway(const std::shared_ptr<Logic::LaborGain>& gain, std::function<void()> then)
{
    LaborTrackerView::Show(gain, std::move(then));
}

// ---- One question ----

static bool ShowMaySend(const Data::Location* place, const Data::Person* person)
{
    return Game::TutorialCanDeploy(place, person);
}

void JoinShow()
{
    Show::Stocks = &ShowStocks;
    Show::People = &ShowPeople;
    Show::Places = &ShowPlaces;
    Show::Changed = &ShowChanged;
    Show::PartsInUse = &ShowPartsInUse;
    Show::Camp = &ShowCamp;
    Show::Buildings = &ShowBuildings;
    Show::CloseDials = &ShowCloseDials;
    Show::Discovery = &ShowDiscovery;
    Show::WorkDone = &ShowWorkDone;
    Show::Built = &ShowBuilt;
    Show::Gathered = &ShowGathered;
    Show::Potion = &ShowPotion;
    Show::Card = &ShowCard;
    Show::Refused = &ShowRefused;
    Show::Resting = &ShowResting;
    Show::Unfolded = &ShowUnfolded;
    Show::WontFit = &ShowWontFit;
    Show::NoRoom = &ShowNoRoom;
    Show::Missing = &ShowMissing;
    Show::AskForGems = &ShowAskForGems;
    Show::Store = &ShowStore;
    Show::TimeAway = &ShowTimeAway;
    Show::MaySend = &ShowMaySend;
}

}
