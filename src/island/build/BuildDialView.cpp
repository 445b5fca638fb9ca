#include "island/build/BuildDialView.h"

#include "content/records/game/World.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/input/Toggle.h"
#include "island/build/BuildCategoryView.h"
#include "island/build/PotionRefreshView.h"
#include "island/camp/CampView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/installation/Installation.h"
#include "rules/managers/BuildManager.h"
#include "story/fight/FightView.h"
#include "story/fight/Potions.h"
#include "story/logbook/LogbookView.h"
#include "ui/game/Game.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/BuildTabView.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/PartsListView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using BuffHelper::HealType;
using Data::Build;
using Data::BuildCategory;
using Data::Collection;
using Data::Installation;

void BuildDialView::OnCreate()
{
    VerticalDialView::OnCreate();
    GameMember::Join(Place::BuildView, this);
    Potions::ForSale = []
    {
        const auto* buildings = GameMember::Find<BuildDialView>();
        return buildings ? buildings->OnePotion() : nullptr;
    };
}

void BuildDialView::Init()
{
    VerticalDialView::Init();
    dialStartDistance = -10;
    handleStartDistance = 28;
    handleEndDistance = handleHiddenDistance = -110;
    durationDialShow = durationDialHide = 0.75f;
    OnResize();
    for (BuildCategoryView* page : pages)
    {
        page->Init();
        page->tab->toggle->Changed.Add(this, [this, page](bool isOn) { OnTab(*page, isOn); });
        page->SetOpen(false);
    }
    pages.front()->tab->toggle->SetOn(true);
    ShowList(false);
    Collection::OnAdded.Add(this, &BuildDialView::OnAdded);
    Collection::OnRemoved.Add(this, &BuildDialView::OnRemoved);
    Logic::OnTask.Add(this, &BuildDialView::OnTask);
}

// The list lies below the screen, and the open dial stands so much higher.
void BuildDialView::OnResize()
{
    dialEndDistance = listTransform->Size().Y;
    listTransform->SetPosition({0, -dialEndDistance});
    if (strip.IsOpen()) Object->SetPosition({0, dialEndDistance});
}

// ---- What can be built ----

void BuildDialView::Load()
{
    TakeModels(&BuildManager::Instance()->Models());
}

void BuildDialView::OnAdded(Data::Base* object)
{
    if (Is<Build>(object)) Refresh();
}

void BuildDialView::OnRemoved(Data::Base* object)
{
    auto* build = As<Build>(object);
    if (!build) return;
    Drop(build);
    Refresh();
}

void BuildDialView::OnTask(Task task, Data::Location* place)
{
    auto* build = As<Build>(place);
    if (task == Task::Upgraded && build && !Installation::IsLoading()) AnimationSequence::Add(this, UpgradeSwitchDelay(build));
}

bool BuildDialView::CreationChecker(Build* build)
{
    return !BaseExtension::IsFull(build->Amount) && !LockExtension::IsSealed(build);
}

const std::string& BuildDialView::TemplateOf(const Build* build) const
{
    static const std::string washingLine = "PirateCollectionView", census = "CollectionView";
    switch (build->Tier ? build->Tier->Category : Data::BuildCategory::None)
    {
    case Data::BuildCategory::FlagCollection: return washingLine;
    case Data::BuildCategory::Collection: return census;
    default: return groupViewName;
    }
}

void BuildDialView::ProcessModels()
{
    BuildManager::Instance()->Restock();
}

Build* BuildDialView::OnePotion() const
{
    if (!models) return nullptr;
    auto found = std::ranges::find_if(*models, [](const Build* build) { return BuffHelper::HealTypeOf(*build) == HealType::Potion; });
    return found == models->end() ? nullptr : *found;
}

// ---- Pages ----

BuildCategoryView* BuildDialView::PageOf(const Build& build) const
{
    auto page = std::ranges::find_if(pages, [&](const BuildCategoryView* each) { return build.Tier && each->Has(build.Tier->Category); });
    return page == pages.end() ? nullptr : *page;
}

void BuildDialView::Add(BuildView* card)
{
    BuildCategoryView* page = PageOf(*card->Model());
    if (page && card->Object->Parent() != page->Content()) card->Object->SetParent(page->Content());
    VerticalDialView::Add(card);
}

void BuildDialView::ProcessViews()
{
    for (BuildCategoryView* page : pages) page->Clear();
    for (size_t place = 0; place < models->size(); ++place)
    {
        BuildView* card = Get((*models)[place]);
        if (!card || !card->Object->IsActive()) continue;
        if (BuildCategoryView* page = PageOf(*card->Model())) page->Add(*card, int(place));
    }
    for (BuildCategoryView* page : pages) page->Arrange();
}

void BuildDialView::OnTab(BuildCategoryView& page, bool isOn)
{
    if (strip.IsOpen()) isOn ? void(Sound::Play("button_click")) : ClearTags(); // the player has turned the page
    page.SetOpen(isOn);
}

void BuildDialView::UpdateTags()
{
    auto isNew = [](const BuildView* card) { return card->Model()->IsNew; };
    handleTagManager.Mark(!strip.IsOpen() && std::ranges::any_of(viewList, isNew), nullptr, *baseHandleView->Object,
                          {.Side = GroupOrientation::Right, .Least = 5, .Most = 15}); // beside it: people's cards lie above
    for (BuildView* card : viewList)
        groupTagManager.Mark(strip.IsOpen() && isNew(card), card, *card->tagContainer, {.Side = type, .Least = 12, .Most = 17});
    for (BuildCategoryView* page : pages)
        page->tab->SetCount(
            int(std::ranges::count_if(viewList, [&](BuildView* card) { return isNew(card) && PageOf(*card->Model()) == page; })));
}

// ---- The chosen building ----

void BuildDialView::AutoSelect()
{
    if (animationModel)
    {
        Select(animationModel);
        Focus(animationModel);
        return;
    }
    Build* saved = LoadCurrent();
    if (saved && !viewList.empty() && !BaseExtension::IsFull(saved->Amount))
    {
        if (saved != currentModel) Select(saved);
        return;
    }
    SaveCurrent(nullptr);
    if (!viewList.empty()) Select(FindLike(saved ? saved : currentModel)); // the building may have left the game when it was finished
}

// What comes after a building that is finished: the next level of its line, else another one of its kind, else the first.
Build* BuildDialView::FindLike(const Build* before) const
{
    Build *another = nullptr, *first = nullptr;
    for (BuildView* card : viewList)
    {
        Build* build = card->Model();
        if (BuildManager::IsCollection(build)) continue;
        if (!first) first = build;
        if (!before || !before->Tier || !build->Tier) continue;
        if (build->Tier->Category != before->Tier->Category || build->Generated != before->Generated) continue;
        if (build->Tier->Id == before->Tier->Id) return build;
        if (!another) another = build;
    }
    return another ? another : first ? first : viewList.front()->Model();
}

// The page turns only when another building is chosen, or the dial opens: players who look around aren't disturbed.
void BuildDialView::Focus(Build* model)
{
    VerticalDialView::Focus(model);
    Build* shown = animationModel ? animationModel : model;
    BuildView* card = Get(shown);
    BuildCategoryView* page = card ? PageOf(*shown) : nullptr;
    if (!page || !listTransform->IsActive() || std::exchange(inFocus, shown) == shown) return;
    page->tab->toggle->SetOn(true);
    page->ScrollTo(*card);
}

void BuildDialView::ChooseAgain(Build* model)
{
    inFocus = model; // the list stays where it is
    VerticalDialView::ChooseAgain(model);
}

void BuildDialView::OnStateChange()
{
    VerticalDialView::OnStateChange();
    potionRefresh->Object->SetActive(Collection::World()->UseHeal);
    if (PartsListView* parts = GameMember::Find<PartsListView>()) parts->Refresh();
}

// ---- How it opens and closes ----

static void Slide(Node* node, float to, float seconds, Ease::Kind ease, float delay = 0)
{
    Tweens::Kill(node);
    Tweens::MoveY(node, to, seconds).SetEase(ease).SetDelay(delay);
}

// While the dial is closed, its cards aren't drawn, and don't work out their prices.
void BuildDialView::ShowList(bool visible)
{
    canvas->SetEnabled(visible);
    listTransform->SetActive(visible);
    canvas->Order = visible ? 104 : 1;
    resourcesCanvas->Order = visible ? 105 : 2;
    resourcesCanvas->View = visible ? buildCamera : guiCamera;
    inFocus = nullptr;
}

Routine BuildDialView::OpenDialAnimation()
{
    ShowList(true);
    Refresh();
    buildCamera->SetEnabled(true);
    handleCanvas->View = buildCamera;
    Game::SetCurrentCamera(nullptr);
    co_await VerticalDialView::OpenDialAnimation();
    Slide(Object, dialEndDistance, durationDialShow, Ease::InOutBack);
    Slide(baseHandleView->Object, handleEndDistance, durationDialShow, Ease::InOutBack);
    Slide(topBar, topBar->Size().Y, durationDialShow, Ease::InOutSine);
    co_await Wait(durationDialShow);
    co_await NextFrame();
}

Routine BuildDialView::CloseDialAnimation()
{
    Game::SetCurrentCamera(nullptr);
    buildCamera->SetEnabled(true); // until it is closed
    handleCanvas->View = guiCamera;
    co_await VerticalDialView::CloseDialAnimation();
    Slide(baseHandleView->Object, handleStartDistance, durationDialHide, Ease::InOutBack);
    Slide(Object, dialStartDistance, durationDialHide, Ease::InOutBack);
    Slide(topBar, 0, 0.1f, Ease::InOutSine, 0.1f);
    co_await Wait(durationDialHide);
    co_await NextFrame();
    ShowList(false);
    buildCamera->SetEnabled(false);
}

void BuildDialView::OnDialMoved()
{
    VerticalDialView::OnDialMoved();
    Game::SetCurrentCamera(IsOpen() ? buildCamera : nullptr); // which also tells dialogs by which camera they are seen
    if (IsOpen()) Object->SetPosition({0, dialEndDistance});  // the distance may have changed on the way
}

Routine BuildDialView::OpenHandleAnimation()
{
    co_await VerticalDialView::OpenHandleAnimation();
    Slide(baseHandleView->Object, handleStartDistance, durationHandleShow, Ease::OutBack);
    co_await Wait(durationHandleShow);
}

Routine BuildDialView::CloseHandleAnimation()
{
    co_await VerticalDialView::CloseHandleAnimation();
    Slide(baseHandleView->Object, handleHiddenDistance, durationHandleHide, Ease::OutQuart);
    co_await Wait(durationHandleHide);
}

Routine BuildDialView::OpenEmptyAnimation()
{
    co_await VerticalDialView::OpenEmptyAnimation();
    EmptyHandleView* emptyHandle = baseHandleView->emptyHandle;
    if (!emptyHandle) co_return;
    emptyHandle->Object->SetActive(true);
    Slide(emptyHandle->Object, handleStartDistance, durationHandleShow, Ease::OutBack);
}

Routine BuildDialView::CloseEmptyAnimation()
{
    co_await VerticalDialView::CloseEmptyAnimation();
    EmptyHandleView* emptyHandle = baseHandleView->emptyHandle;
    if (!emptyHandle) co_return;
    Slide(emptyHandle->Object, handleHiddenDistance, durationHandleHide, Ease::OutQuart);
    co_await Wait(durationHandleShow);
    emptyHandle->Object->SetActive(false);
}

// ---- A building is finished, or replaced ----

Routine BuildDialView::UpgradeSwitchDelay(Build* model)
{
    Select(model);
    co_await NextFrame();
}

void BuildDialView::ShowBuilt(Build* site)
{
    auto then = [this](Routine step) { AnimationSequence::Add(this, std::move(step)); };
    then(SelectDelay(site, 0));
    then(FocusDelay(site, 0));
    then(SetAnimationModel(site, 0, 0));
    bool isStoryTold = LogbookView::IsShown() || FightView::IsShown();
    bool isAnyOpen = false;
    GameMember::ForEachDial([&](const AnyDialView& dial) { isAnyOpen |= dial.IsOpen(); });
    if (isAnyOpen && !isStoryTold) then(Game::CloseToMain());
    then(BurnDelay(0.2f, 0, 0.4f));
    then(CloseHandleForBurn(0, 0.4f));
    CampView* camp = GameMember::Find<CampView>();
    if (camp && site->Tier && site->Tier->Visible) then(camp->RefreshDelay(0.f, 0.f));
    then(SetAnimationModel(nullptr, 0, 0));
    then(RefreshDelay(0.f, 0.f));
}

Routine BuildDialView::BurnDelay(float preDelay, float postDelay, float burnDuration)
{
    if (preDelay != 0) co_await Wait(preDelay);
    co_await EndOfFrame();
    BurnHandle(burnDuration, {0, -50}, Ease::InQuad);
    if (postDelay != 0) co_await Wait(postDelay);
}

Routine BuildDialView::CloseHandleForBurn(float preDelay, float postDelay)
{
    TakeHandleAway({baseHandleView->Object->Position().X, handleHiddenDistance});
    co_await Wait(preDelay + postDelay);
}

}
