#include "garden/host/GardenHost.h"

#include "content/records/game/World.h"
#include "content/records/people/Bird.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/pictures/Assets.h"
#include "garden/BirdCageInfoView.h"
#include "garden/GameGarden.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pool/Pooler.h"
#include "garden/cards/CardViews.h"
#include "garden/host/GardenButton.h"
#include "garden/popups/GardenPopup.h"
#include "island/labor/LaborDialView.h"
#include "island/people/PeopleView.h"
#include "rules/garden/GardenHelper.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "services/ads/AdsManager.h"
#include "shop/GemPayment.h"
#include "shop/PeopleButton.h"
#include "shop/ResourceListView.h"
#include "shop/packs/CardPackView.h"
#include "story/StoryManager.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/motion/AnimationSequence.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Gardens::GameGarden;
using Gardens::GardenPurchase;
using Gardens::GardenSaveGame;

// ---- Opening and closing ----

void GardenHost::OnCreate()
{
    DialogView::OnCreate();
    Object->Stretch();
}

void GardenHost::Show()
{
    if (state != DialogState::CLOSED) return;
    showBirdCagePopup = false;
    rewards.clear();
    OnShowStart();
    Object->SetPosition({Object->Parent()->Size().X, 0});
    Run(opening, Open());
}

Routine GardenHost::Open()
{
    co_await NextFrame();
    co_await While([] { return Gardens::Pooler::instance != nullptr; }); // the other garden is still closing
    game = &build(*Object, kind.Season);
    Listen();
    Start();
    AudioUtil::SetMusic(kind.Music);
    Slide(0, &GardenHost::OnShowEnd);
}

void GardenHost::Listen()
{
    game->OnClose.Add(this, &GardenHost::Hide);
    game->OnReward.Add(this, &GardenHost::OnReward);
    game->OnRewardDestroy.Add(this, &GardenHost::OnRewardDestroy);
    game->OnSpendGems.Add(this, &GardenHost::OnSpendGems);
    game->OnStory.Add(this, &GardenHost::OnStory);
    game->OnCageUnlock.Add(this, &GardenHost::OnCageUnlock);
    game->OnCharactersUnlock.Add(this, &GardenHost::OnEssenceUnlock);
    if (CardPackView::instance) game->OnPackEvent.Add(CardPackView::instance.Get(), &CardPackView::Show);
    game->OnLevelCompleted.Add(this, &GardenHost::OnLevelCompleted);
    game->board->OnTileDrop.Add(this, &Game::ScheduleAutoSave);
}

void GardenHost::Slide(float to, void (GardenHost::*whenThere)())
{
    Tweens::Kill(Object);
    Tweens::Move(Object, {to, 0}, Seconds).SetEase(Ease::OutQuad).OnEnd(this, whenThere);
}

// The back key first closes a note over the garden. A garden that is still opening, or busy, can't be closed.
void GardenHost::OnNavigation(Node* view)
{
    if (view == Object && game && game->popup->TryClose()) return;
    if (view == Object && (!game || game->IsBusy())) return GameNavigation::Blocked();
    DialogView::OnNavigation(view);
}

void GardenHost::Hide()
{
    if (state == DialogState::CLOSED || state == DialogState::CLOSING) return;
    opening.Stop();
    OnHideStart();
    Leave();
    if (game) game->Stop();
    Game::ScheduleAutoSave();
    AnimateRewards();
    Slide(Object->Parent()->Size().X, &GardenHost::OnHideEnd);
}

void GardenHost::OnHideEnd()
{
    Close();
    DialogView::OnHideEnd();
    if (showBirdCagePopup) BirdCageInfoView::instance->Show();
}

void GardenHost::Close()
{
    if (!game) return;
    game->Destroy();
    game->Object->Destroy();
    game = nullptr;
    AudioUtil::SetMusic(AudioUtil::DEFAULT);
    Assets::ReleaseUnused();
}

void GardenHost::Unload()
{
    StopRoutines();
    Tweens::Kill(Object);
    Close();
    if (state == DialogState::CLOSED) return;
    DialogView::OnHideStart();
    DialogView::OnHideEnd();
}

std::optional<std::string> GardenHost::Progress() const
{
    std::optional<GardenSaveGame> save = game ? game->GetSaveGame() : std::nullopt;
    return save ? std::optional(save->ToJson()) : std::nullopt;
}

// ---- What the garden asks for ----

void GardenHost::OnReward(Gardens::GardenRewardType type, Gardens::GardenRewardRarity rarity, const std::function<void(Node*)>& show)
{
    Logic::CardInfo card = Logic::GardenHelper::GetCard(type, rarity);
    Record* what = Logic::GardenHelper::OpenCardFromPlay(card);
    rewards.push_back(what);
    Game::ScheduleAutoSave();
    show(CardViews::GetCardView(what, card, Object));
}

void GardenHost::OnRewardDestroy(Node* card)
{
    Pool::Named("views").Return(card);
}

// A player who has to answer a question or get gems first may have left the level by then.
static std::function<int()> PriceNow(const GardenPurchase& purchase)
{
    return [purchase] { return purchase.isWanted() ? purchase.amount : 0; };
}

static void Pay(const GardenPurchase& purchase)
{
    if (!purchase.isWanted()) return;
    purchase.callback(PayGems(purchase.amount, purchase.item, purchase.context, [purchase] { Pay(purchase); }, PriceNow(purchase)));
}

void GardenHost::OnSpendGems(const GardenPurchase& purchase)
{
    if (purchase.amount <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) return Pay(purchase);
    ConfirmationView::Show([purchase](bool yes) { yes ? Pay(purchase) : purchase.callback(false); }, PriceNow(purchase));
}

void GardenHost::OnStory(const std::string& storyId)
{
    StoryManager::CreateStory(storyId, Collection::GetObject<Data::Forage>("forage_pelmar_garden"));
}

void GardenHost::OnCageUnlock()
{
    auto* cage = Collection::GetObject<Data::Labor>("bird_cage");
    if (!cage) return;
    Logic::LocationExtension::Unlock(cage);
    showBirdCagePopup = true;
    LaborDialView* dial = GameMember::Find<LaborDialView>();
    if (!dial) return;
    dial->Refresh();
    dial->Select(cage);
    dial->Focus(cage);
}

void GardenHost::OnEssenceUnlock()
{
    Collection::World()->UseEssence = true;
    GameMember::Redraw(Place::ShopView);
}

void GardenHost::ShowAd() const
{
    AdsManager::ShowInterstitialVideo(kind.AdContext);
}

// What was won is in the game already; now it is seen to arrive.
void GardenHost::AnimateRewards()
{
    std::vector<Data::Bird*> birds;
    bool hasEssence = false;
    for (Record* won : std::exchange(rewards, {}))
        if (auto* bird = As<Data::Bird>(won))
            birds.push_back(bird);
        else
            hasEssence = true;
    GardenButton* gate = GardenButton::instance.Get();
    if (PeopleView* people = GameMember::Find<PeopleView>(); people && !birds.empty())
        people->AnimateBirds(birds, gate ? gate->place : nullptr, 1);
    if (hasEssence && PeopleButton::instance && gate)
        AnimationSequence::AnimateIcon(GameMember::Find<ResourceListView>(), "resource_essence", gate->place,
                                       PeopleButton::instance->AnimationTarget, 5, 1.5f, 1.5f, true);
}

}
