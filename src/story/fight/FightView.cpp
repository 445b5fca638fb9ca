#include "story/fight/FightView.h"

#include "content/language/Localization.h"
#include "content/records/people/Person.h"
#include "engine/device/Clocks.h"
#include "engine/draw/ClipPlayer.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/sound/Sound.h"
#include "island/forage/ForageDialView.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/managers/ForageManager.h"
#include "services/achievements/AchievementManager.h"
#include "shell/game/Game.h"
#include "story/StoryBook.h"
#include "story/StoryChoice.h"
#include "story/StoryReader.h"
#include "story/fight/FightArenaView.h"
#include "story/logbook/LogbookView.h"
#include "ui/widgets/HoldButton.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;

static constexpr int PotionCount = 653; // texts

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
    heal->onDown.Add(this, &FightView::ChooseHeal);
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

void FightView::OnAttackDown()
{
    Sound::StopNamed("fight_spin");
    Run(attacking, Attack());
}

void FightView::OnAttackUp()
{
    pressDateTime = Clocks::UtcNow();
}

// Each exchange counts at once, and is shown afterwards. Whoever presses again before it was seen gets to see it in passing.
Routine FightView::Attack()
{
    constexpr float Passing = 0.1f, Short = 0.2f, Long = 0.8f, BeforeTheHit = 0.2f, Spin = 0.7f;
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
            ShowHit(before);
            co_await Wait(Passing);
        }
        ShowRoll(nextState, isLong ? Long : Short);
        if (isLong)
        {
            SoundHandle spin = Sound::Play("fight_spin");
            co_await Wait((spin ? float(spin.Remaining()) : Spin) + BeforeTheHit);
        }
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
    Sound::Play(exchange.attackEnemyWin ? "fight_hit_2" : "fight_hit_1");
    exchange.attackEnemyWin ? arena->AnimatePeopleDamage() : arena->AnimateEnemyDamage();
}

Routine FightView::End(bool isWon)
{
    constexpr float Tune = 2.6f;
    ReleaseButtons();
    arena->Refresh();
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
    fight = nullptr;
    result.choice->Callback(result);
    arena->AnimateRunAway();
    Sound::Play("fight_escape");
    Hide();
}

// ---- Potions ----

static bool CanHeal(const Data::Person* person)
{
    return !BaseExtension::IsEmpty(person->Energy);
}

void FightView::ChooseHeal()
{
    ForageDialView* spots = Game::ForageView();
    Data::Forage* potion = spots && spots->CanHeal() ? spots->CurrentPotion() : nullptr;
    if (!fight || !potion) return;
    Data::Person* weakest = nullptr;
    for (Data::Person* person : fight->people)
        if (CanHeal(person) && (!weakest || BaseExtension::Progress(person->Energy) < BaseExtension::Progress(weakest->Energy)))
            weakest = person;
    if (!weakest) return;

    ForageManager::Instance()->WorkConsume(potion, {weakest}, false);
    arena->HealPerson(weakest);
    for (Place view : {Place::ForageView, Place::PeopleView}) GameMember::Redraw(view);
    Sound::Play("heal");
}

void FightView::OnFrame()
{
    ForageDialView* spots = Game::ForageView();
    heal->Object->SetActive(spots && spots->CanHeal());
    int count = heal->Object->IsActive() ? spots->PotionCount() : 0;
    if (std::exchange(numOfPotions, count) == count) return;
    healIcon->Picture = count > 0 ? hasHeal : noHeal;
    healText->SetText(Localization::Fill(Localization::Get(PotionCount), {std::to_string(count)}));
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
