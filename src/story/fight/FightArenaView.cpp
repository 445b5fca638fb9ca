#include "story/fight/FightArenaView.h"

#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/LayoutElement.h"
#include "story/fight/Fight.h"
#include "story/fight/FightStatusView.h"
#include "story/fight/FighterCards.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void FightArenaView::AddEnemy(std::shared_ptr<Enemy> value)
{
    enemy = Pool::Named("views").Spawn<EnemyItemView>("EnemyItemView", enemyContainer);
    enemy->Init();
    enemy->SetEnemy(std::move(value));
}

void FightArenaView::AddPeople(const std::vector<Data::Person*>& party)
{
    for (Data::Person* person : party)
    {
        people.push_back(Pool::Named("views").Spawn<PersonItemView>("PersonItemView", peopleContainer));
        people.back()->Init();
        people.back()->SetModel(person);
    }
}

// ---- A party that is taller than the screen ----

void FightArenaView::OnCreate()
{
    others->Clicked.Add(this, &FightArenaView::ShowOthers);
}

float FightArenaView::OutOfSight() const
{
    return peopleContainer->Size().Y - PeopleScroll->Object->Size().Y;
}

// It points to the end that is farther away.
void FightArenaView::OnFrame()
{
    others->Object->SetActive(OutOfSight() > 1);
    others->Object->SetAngle(PeopleScroll->Normalized().Y > 0.5f ? 0 : 180);
}

void FightArenaView::ShowOthers()
{
    float end = PeopleScroll->Normalized().Y > 0.5f ? OutOfSight() : 0;
    Tweens::Kill(peopleContainer);
    Tweens::MoveY(peopleContainer, end, 0.4f).SetEase(Ease::InOutSine);
}

// A small party stands in the middle.
void FightArenaView::OnResize()
{
    peopleContainer->Get<LayoutElement>()->Min.Y = PeopleScroll->Object->Size().Y;
}

void FightArenaView::TriggerIntro()
{
    for (PersonItemView* card : people) card->TriggerIntro();
    enemy->TriggerIntro();
}

// ---- An exchange ----

void FightArenaView::UpdateStats(const FightState& state, float enemyRoll)
{
    fightStatusView->SetEnemySkill(state.enemySkill);
    fightStatusView->SetPeopleSkill(state.peopleSkill);
    fightStatusView->SetRoll(enemyRoll);
}

void FightArenaView::AnimateRoll(float roll, float seconds)
{
    fightStatusView->AnimateRoll(roll, 1, seconds);
}

void FightArenaView::AnimateEnemyDamage()
{
    for (PersonItemView* card : people) card->DealDamage();
    enemy->TakeDamage();
}

void FightArenaView::AnimatePeopleDamage()
{
    enemy->DealDamage();
    for (PersonItemView* card : people) card->TakeDamage();
}

// ---- Others ----

void FightArenaView::HealPerson(const Data::Person* person)
{
    CancelAllSparks();
    for (PersonItemView* card : people)
    {
        if (card->Model() != person) continue;
        ScrollBeforeHeal(*card);
        card->Heal();
    }
    Refresh();
}

void FightArenaView::CancelHealSparks(PersonItemView& card)
{
    card.CancelAnimation();
}

void FightArenaView::CancelAllSparks()
{
    for (PersonItemView* card : people) CancelHealSparks(*card);
}

void FightArenaView::ScrollBeforeHeal(const PersonItemView& card)
{
    constexpr float Above = 30;
    float height = peopleContainer->Size().Y, y = card.Object->Position().Y;
    if ((height + y) / height > 0.5f) y += Above;
    PeopleScroll->SetNormalized({0, std::clamp((height + y) / height, 0.f, 1.f)});
}

void FightArenaView::AnimateRunAway()
{
    CancelAllSparks(); // they would stay behind
    for (PersonItemView* card : people) card->RunAway();
}

void FightArenaView::Refresh(bool forceSnap)
{
    for (PersonItemView* card : people) card->Refresh(forceSnap);
    if (enemy) enemy->Refresh(forceSnap);
}

void FightArenaView::Clear()
{
    auto release = [](FighterCard* card)
    {
        card->Clear();
        Pool::Named("views").Return(card->Object);
    };
    if (enemy) release(std::exchange(enemy, nullptr));
    for (PersonItemView* card : std::exchange(people, {})) release(card);
}

}
