#include "story/fight/FightView.h"

#include "content/language/Localization.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/store/Collection.h"
#include "engine/device/Clocks.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/letters/Label.h"
#include "engine/sound/Sound.h"
#include "rules/achievements/AchievementManager.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/ItemExtension.h"
#include "rules/managers/ForageManager.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "shop/MissingView.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryReader.h"
#include "story/fight/FightArenaView.h"
#include "story/fight/Potions.h"
#include "story/logbook/LogbookView.h"
#include "ui/text/DisplayUtil.h"
#include "ui/text/FontReplace.h"
#include "ui/views/GameMember.h"
#include "ui/widgets/HoldButton.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::Collection;

static constexpr int PotionCount = 653, PotionPrice = 654, FreePotion = 651; // texts

void FightView::OnCreate()
{
    StoryDialog::OnCreate();
    instance = this;
    GameMember::Join(Place::Fight, this);
    Fight::onFightStart.Add(this, &FightView::OnFightStart);
}

void FightView::OnFightStart(const std::shared_ptr<Fight>& value)
{
    LogbookView::Leave();
    StartFight(value);
}

void FightView::StartFight(const std::shared_ptr<Fight>& value)
{
    arena->Clear();
    fight = value;
    arena->AddEnemy({fight, &*fight->enemy}); // keeps the fight as long as it is shown
    arena->AddPeople(fight->people);
    nextState = fight->Start();
    isUnseen = false;

    ReleaseButtons();
    attack->onDown.Add(this, &FightView::OnAttackDown);
    attack->onUp.Add(this, &FightView::OnAttackUp);
    heal->onDown.Add(this, &FightView::OnHealDown);
    escape->onDown.Add(this, &FightView::ChooseEscape);
    for (Label* text : {attackText, attackTextIntro}) text->SetText(fight->attack->look.Text);
    escapeText->SetText(fight->escape->look.Text);
    escape->Object->SetActive(fight->escape->HasFlag(ChoiceType::Escape));

    Show();
    Sound::Play("fight_start");
    arena->UpdateStats(nextState, fight->enemy->Roll());
    _animation->Play("attackHint");
    arena->TriggerIntro();
}

void FightView::Interupt(const StoryBook& book)
{
    if (!instance || !instance->fight || instance->fight->storyReader != book.Reader()) return;
    instance->fight = nullptr;
    instance->Hide();
}

void FightView::ReleaseButtons()
{
    for (HoldButton* button : {attack, escape, heal})
        for (Event<>* event : {&button->onDown, &button->onUp}) event->RemoveAll(this);
}

// ---- Attacking ----

static bool IsOver(const FightState& state)
{
    return state.fightPeopleWin || state.fightEnemyWin;
}

static void PlayHit(const FightState& exchange)
{
    Sound::Play(exchange.attackEnemyWin ? "fight_hit_2" : "fight_hit_1");
}

void FightView::OnAttackDown()
{
    Sound::StopNamed("fight_spin");
    Run(attacking, Attack());
}

void FightView::OnAttackUp()
{
    pressDateTime = Clocks::UtcNow();
}

// Each exchange counts at once, and is shown afterwards. When the player presses again before that, it is shown in passing.
Routine FightView::Attack()
{
    constexpr float Passing = 0.1f, Short = 0.2f, Long = 0.8f, Spin = 0.7f, AfterTheSound = 0.2f;
    const TimeSpan patience = TimeSpan::FromSeconds(0.2);

    while (attack->IsPressed() && !IsOver(nextState))
    {
        FightState before = nextState;
        bool isHasty = std::exchange(isUnseen, true);
        nextState = fight->Attack();
        bool isLong = !isHasty && Clocks::UtcNow() - pressDateTime > patience;
        if (isHasty)
        {
            ShowRoll(before, Passing);
            PlayHit(before);
            ShowHit(before);
            co_await Wait(Passing);
        }
        ShowRoll(nextState, isLong ? Long : Short);
        if (isLong)
        {
            SoundHandle spin = Sound::Play("fight_spin");
            co_await Wait(spin ? float(spin.Remaining()) : Spin);
        }
        PlayHit(nextState);
        if (isLong) co_await Wait(AfterTheSound);
        ShowHit(nextState);
        isUnseen = false;
        if (!isLong) co_await Wait(Short);
    }
    if (IsOver(nextState)) co_await End(!nextState.fightEnemyWin);
}

void FightView::ShowRoll(const FightState& exchange, float seconds)
{
    arena->UpdateStats(exchange, fight->enemy->Roll());
    arena->AnimateRoll(exchange.roll, seconds);
}

void FightView::ShowHit(const FightState& exchange)
{
    exchange.attackEnemyWin ? arena->AnimatePeopleDamage() : arena->AnimateEnemyDamage();
}

Routine FightView::End(bool isWon)
{
    constexpr float Tune = 2.6f;
    ReleaseButtons();
    arena->Refresh();
    fight->SendEvent(false, isWon);
    if (isWon)
    {
        const Data::Person* enemy = fight->enemy->person;
        if (enemy && !enemy->Id.IsEmpty()) AchievementManager::TriggerEvent(EventTrigger::FIGHT_WIN, enemy->Id);
        SoundHandle tune = Sound::Play("fight_win");
        co_await Wait(tune ? float(tune.Remaining()) : Tune);
    }

    // What follows may be another fight.
    std::shared_ptr<Fight> over = std::exchange(fight, nullptr);
    if (over->storyReader) over->storyReader->Read(isWon ? over->win : over->lose);
    if (!fight) Hide();
}

// ---- Other ways ----

void FightView::ChooseEscape()
{
    if (!fight) return;
    fight->escape->Select(
        [self = Ref(this), from = fight](const StoryChoiceResult& result)
        {
            if (self && self->fight == from && result.state == StoryChoiceState::Instant) self->OnEscape(result);
        });
}

void FightView::OnEscape(const StoryChoiceResult& result)
{
    std::exchange(fight, nullptr)->SendEvent(true, false);
    result.choice->Callback(result);
    arena->AnimateRunAway();
    Sound::Play("fight_escape");
    Hide();
}

// ---- Potions ----

// The person who still stands, and has the smallest share of their energy left.
static Data::Person* FindWeakest(const std::vector<Data::Person*>& people)
{
    Data::Person* weakest = nullptr;
    for (Data::Person* person : people)
    {
        if (BaseExtension::IsEmpty(person->Energy)) continue;
        if (!weakest || BaseExtension::Progress(person->Energy) < BaseExtension::Progress(weakest->Energy)) weakest = person;
    }
    return weakest;
}

void FightView::OnHealDown()
{
    if (healTaps.TakeInTurn()) ChooseHeal();
}

void FightView::ChooseHeal()
{
    if (fight && Potions::CanHeal() && FindWeakest(fight->people) && (Potions::Count() > 0 || BuyPotion())) Run(HealWeakest());
}

static Data::Build* FindPotionToBuy()
{
    Data::Build* potion = Potions::ForSale();
    return potion && potion->Cost.Count() > 0 ? potion : nullptr;
}

// Answers whether there is a potion now. When the player can't pay for it, what is missing is offered; then ChooseHeal is called again.
bool FightView::BuyPotion()
{
    Data::Build* potion = FindPotionToBuy();
    if (!potion) return false;
    MissingItem price = ItemExtension::ToMissingItem(potion->Cost.First());
    if (!ShopManager::TryToPay(price, "buy heal during fight", "fight"))
    {
        MissingManager::Info missing = MissingManager::Buy(potion);
        missing->IsWanted = [self = Ref(this), fight = fight] { return self && self->fight == fight; };
        missing->Callback = [self = Ref(this)]
        {
            if (self) self->ChooseHeal();
        };
        MissingView::Show(missing);
        return false;
    }
    ShopManager::BuyInstantly(potion);
    return true;
}

Routine FightView::HealWeakest()
{
    if (Potions::Count() == 0) co_await NextFrame(); // the dial has yet to find the one that was bought
    Data::Forage* potion = Potions::Current();
    Data::Person* weakest = fight ? FindWeakest(fight->people) : nullptr;
    if (!potion || !weakest) co_return;
    ForageManager::Instance()->WorkConsume(potion, {weakest}, false);
    arena->HealPerson(weakest);
    for (Place view : {Place::ForageView, Place::PeopleView}) GameMember::Redraw(view);
    Sound::Play("heal");
}

// Numbers look the same in all languages.
static std::string FontWrapper(const std::string& words)
{
    return FontReplace::HasOwnFont(Localization::CurrentCode()) ? "<font=\"complex_title_12_b\">" + words + "</font>" : words;
}

void FightView::OnFrame()
{
    heal->Object->SetActive(Potions::CanHeal());
    if (!heal->Object->IsActive()) return;
    if (int count = Potions::Count())
    {
        healIcon->Picture = hasHeal;
        healText->SetText(Localization::Format(PotionCount, {FontWrapper(std::to_string(count))}));
    }
    else if (const Data::Build* potion = FindPotionToBuy())
    {
        Logic::PriceModifier cost = ItemExtension::ToModifier(potion->Cost.First());
        ShopManager::PriceTag price = ShopManager::GetPriceTag(cost);
        healIcon->Picture = noHeal;
        healText->SetText(price.Value == 0 ? Localization::Get(FreePotion)
                                           : Localization::Format(PotionPrice, {FontWrapper(DisplayUtil::ToString(price))}));
    }
}

// ---- Coming and going ----

void FightView::OnShowEnd()
{
    StoryDialog::OnShowEnd();
    arena->Refresh(true);
}

void FightView::Hide()
{
    attacking.Stop();
    ReleaseButtons(); // they can be reached until the dialog is gone
    StoryDialog::Hide();
    for (Place view : {Place::ExploreView, Place::PeopleView}) GameMember::Redraw(view);
}

void FightView::OnHideEnd()
{
    arena->Clear();
    StoryDialog::OnHideEnd();
    _animation->Stop();
}

void FightView::Unload()
{
    fight = nullptr;
    arena->Clear();
    ReleaseButtons();
    StoryDialog::Unload();
}

}
