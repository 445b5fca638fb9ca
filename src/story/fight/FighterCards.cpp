#include "story/fight/FighterCards.h"

#include "content/records/people/Person.h"
#include "engine/core/Pool.h"
#include "engine/draw/Particles.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/people/CharacterView.h"
#include "ui/people/EnergyView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Logic::BaseExtension::IsEmpty;

// ---- What both sides have in common ----

void FighterCard::Init()
{
    ContainerView::Init();
    Clear();
    energyView->Init();
    energyView->OnSnap.Clear();
    energyView->OnSnap.Add(this, &FighterCard::EnergyViewSnapped);
}

void FighterCard::Refresh(bool forceSnap)
{
    if (!characterView)
    {
        characterView = Pool::Named("views").Spawn<CharacterView>("CharacterView", characterContainer);
        characterView->Init();
        characterView->Object->SetAnchors({0.5f, 0}, {0.5f, 0});
        characterView->Object->SetPosition({0, 0});
    }
    characterView->SetPerson(model);
    energyView->SetEnergy(Energy(), forceSnap);
}

void FighterCard::TriggerIntro()
{
    _animation->Play(intro);
}

void FighterCard::TakeDamage()
{
    Refresh();
    if (!IsEmpty(Energy())) characterView->TakeDamage();
}

void FighterCard::DealDamage()
{
    if (!IsEmpty(Energy())) characterView->DealDamage(looksRight);
}

// The bar arrives again whenever it was told the same value, but nobody falls twice.
void FighterCard::EnergyViewSnapped()
{
    if (IsEmpty(Energy()) && !std::exchange(isDown, true)) _animation->Play(death);
}

void FighterCard::Clear()
{
    ContainerView::Clear();
    Forget();
    isDown = false;
    _animation->Stop();
    energyView->Clear();
    if (!characterView) return;
    characterView->Clear();
    Pool::Named("views").Return(characterView->Object);
    characterView = nullptr;
}

// ---- The enemy ----

Data::Energy* EnemyItemView::Energy() const
{
    return enemy ? &enemy->energy : nullptr;
}

void EnemyItemView::SetEnemy(std::shared_ptr<Enemy> value)
{
    enemy = std::move(value);
    SetModel(enemy->person);
}

void EnemyItemView::Clear()
{
    FighterCard::Clear();
    enemy = nullptr;
}

// ---- The party ----

Data::Energy* PersonItemView::Energy() const
{
    return model ? model->Energy : nullptr;
}

void PersonItemView::Refresh(bool forceSnap)
{
    FighterCard::Refresh(forceSnap);
    deadImage->SetActive(IsEmpty(Energy()));
}

void PersonItemView::Heal()
{
    _animation->Play("personFightHeal");
    HealParticleSystem->Play();
}

void PersonItemView::CancelAnimation()
{
    HealParticleSystem->Stop();
    HealParticleSystem->Clear();
}

void PersonItemView::RunAway()
{
    _animation->Play("personRunaway");
}

void PersonItemView::Clear()
{
    CancelAnimation();
    FighterCard::Clear();
}

}
