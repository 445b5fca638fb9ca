#include "island/map/ExploreView.h"

#include "content/records/game/World.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "island/map/ExploreMapView.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/SlotExtension.h"
#include "ui/game/Game.h"
#include "ui/motion/EnemyAnimation.h"
#include "ui/stats/PeopleStatView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using namespace Logic::LocationExtension;

ExploreStage StageOf(const Data::Explore* site)
{
    bool useParts = Data::Collection::World()->UseParts, hasParts = HasAvailableParts(site);
    if (IsSearch(site) && hasParts) return ExploreStage::Search;
    if (IsSearch(site) && useParts) return ExploreStage::Completed;
    if (!IsDiscover(site)) return ExploreStage::None;

    const Data::Amount* amount = site->Discover->Amount;
    if (!BaseExtension::IsFull(amount)) return ExploreStage::Discover;
    if (hasParts) return ExploreStage::None;
    return useParts ? ExploreStage::Completed : ExploreStage::Search;
}

void ExploreView::Init()
{
    BasicLocationView::Init();
    hiding = false;
    SetToNormal();
}

void ExploreView::Clear()
{
    BasicLocationView::Clear();
    Tweens::Kill(selector);
    selector->SetActive(false);
    for (EnemyAnimation** figure : {&enemyAnimation, &gardenAnimation})
        if (auto* gone = std::exchange(*figure, nullptr)) Pool::Named("views").Return(gone->Object);
}

void ExploreView::SetSlot(Data::Slot* value)
{
    slot = value;
    Refresh();
}

// ---- Looks. Colours are added: black leaves the picture as it is ----

void ExploreView::SetToNormal()
{
    if (animation->IsPlaying()) return;
    image->Object->SetScale({1, 1});
    image->Color = {0, 0, 0, 1};
    tagHolder->Alpha = 1;
}

void ExploreView::Hide()
{
    hiding = true;
    image->Object->SetScale({0.3f, 0.3f});
    image->Color = {0, 0, 0, 1};
    tagHolder->Alpha = 0;
}

void ExploreView::PlayShowNewAnimation()
{
    hiding = false;
    animation->Play("markerAppears");
}

Node* ExploreView::GetTagParent() const
{
    return tagHolder->Object;
}

bool ExploreView::FindSlot()
{
    if (!slot) slot = SlotExtension::GetSlotBySlotId(model);
    if (slot) Object->SetPosition({Round(slot->PosX), Round(slot->PosY)});
    return slot;
}

void ExploreView::Refresh()
{
    hiding ? Hide() : SetToNormal();
    if (FindSlot()) Object->SetSize({Round(slot->SizeX), Round(slot->SizeY)});
    ShowSelector();

    image->SetEnabled(!ShowFigure());
    switch (StageOf(model))
    {
    case ExploreStage::Discover: image->Override = discover; break;
    case ExploreStage::Search: image->Override = search; break;
    case ExploreStage::Completed: image->Override = completed; break;
    case ExploreStage::None: image->Override = nullptr; break;
    }

    ShowPeople();
}

void ExploreView::ShowPeople()
{
    int count = IsOccupied(model) ? model->Assignment->People.Count() : 0; // who fell or left may have been the last one
    peopleStatView->Object->SetActive(count > 0);
    if (count > 0) peopleStatView->SetText(count, PeopleStatType::Person);
}

void ExploreView::ShowSelector()
{
    constexpr Vec2 Small{10, 12}, Large{16, 18}; // beyond the marker
    if (!selected)
    {
        Tweens::Kill(selector);
        selector->SetActive(false);
        return;
    }
    if (!selector->IsActive()) selector->SetSizeDelta(Small);
    selector->SetActive(true);
    if (!Tweens::IsRunning(selector)) Tweens::SizeDelta(selector, Large, 0.4f).Snap().SetEase(Ease::InOutSine).SetLoops(-1, LoopKind::Yoyo);
}

bool ExploreView::ShowFigure()
{
    std::optional<Enemy> enemy = GetEnemy(model);
    const Data::Person* who = enemy ? enemy->person : nullptr;
    if (who && !enemyAnimation) enemyAnimation = Pool::Named("views").Spawn<EnemyAnimation>("EnemyAnimation", statsContainer);
    if (enemyAnimation) enemyAnimation->SetEnemy(who);
    if (!who) enemyAnimation = nullptr; // it leaves by itself

    bool garden = !who && GetGarden(model);
    if (garden && !gardenAnimation) gardenAnimation = Pool::Named("views").Spawn<EnemyAnimation>("GardenAnimation", statsContainer);
    if (gardenAnimation) gardenAnimation->SetGarden(garden);
    if (!garden) gardenAnimation = nullptr;
    return who || garden;
}

// ---- Fingers ----

void ExploreView::OnPointerDown(PointerEvent& finger)
{
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    if (!map || !Game::TutorialCanSelect(model->Id.View())) return;
    if (!Game::IsTutorialActive()) return map->Press(this, finger);
    map->Select(this);
    map->Focus(this);
    map->Close();
}

void ExploreView::OnPointerUp(PointerEvent& finger)
{
    if (ExploreMapView* map = GameMember::Find<ExploreMapView>()) map->Release(finger);
}

void ExploreView::OnPointerClick(PointerEvent&)
{
    ExploreMapView* map = GameMember::Find<ExploreMapView>();
    if (map && map->WasTapped()) map->Close();
}

}
