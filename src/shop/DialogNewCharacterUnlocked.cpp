#include "shop/DialogNewCharacterUnlocked.h"

#include "content/records/people/Person.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "rules/helpers/PersonExtension.h"
#include "shop/ShopView.h"
#include "ui/game/Game.h"
#include "ui/people/CharacterView.h"
#include "ui/people/EnergyView.h"
#include "ui/people/PersonName.h"
#include "ui/people/SkillView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void DialogNewCharacterUnlocked::OnCreate()
{
    instance = this;
    Object->SetActive(false);
}

void DialogNewCharacterUnlocked::Animate(Data::Person* person, Node* source)
{
    if (!person || !source || !instance) return;
    instance->Object->SetActive(false); // ends the show of somebody who came a moment ago
    instance->Begin(*person, source);
}

void DialogNewCharacterUnlocked::Begin(Data::Person& newcomer, Node* source)
{
    person = &newcomer;
    Object->SetActive(true);
    if (!characterView)
    {
        characterView = Pool::Named("views").Spawn<CharacterView>("CharacterView", characterContainer);
        characterView->Object->SetPosition({});
        characterView->Init();
    }
    characterView->SetPerson(person);
    characterContainer->SetWorldPosition(source->ToWorld({0, -source->Size().Y * source->Pivot().Y}));
    source->SetActive(false);
    luggage->SetActive(false);
    personViewCanvasGroup->Alpha = 0;
    WriteName(*personName, *person);
    AllBarsToZero();
    Run(Present(source));
}

Routine DialogNewCharacterUnlocked::Present(Ref<Node> source)
{
    Tweens::Kill(characterContainer);
    co_await Ended(Tweens::Move(characterContainer, targetPosition, 0.5f));
    luggage->SetActive(true);
    ClearTheCamp(true);
    co_await Wait(1);
    ShopView* shop = GameMember::Find<ShopView>();
    if (shop && shop->IsOpen())
    {
        shop->Close();
        co_await Until([&] { return !shop->Object->IsActive(); }); // its words would stand among ours
    }
    if (source) source->SetActive(true);
    Tweens::Fade(personViewCanvasGroup, 1, 0.3f);
    co_await Wait(0.5f);
    UpdateEnergyBar();
    for (const SkillListItem& item : viewList)
    {
        co_await Wait(0.3f);
        UpdateBars(item.type);
    }
    co_await Wait(2);
    co_await Ended(Tweens::Fade(personViewCanvasGroup, 0, 0.3f));
    Object->SetActive(false);
}

void DialogNewCharacterUnlocked::OnDisable()
{
    Tweens::Kill(personViewCanvasGroup);
    ClearTheCamp(false);
}

// Cards and handles only step aside: they keep what they show, and come back by themselves.
void DialogNewCharacterUnlocked::ClearTheCamp(bool on)
{
    if (BasicView* people = GameMember::ViewAt(Place::PeopleView)) people->Object->GetAbove<Canvas>()->SetEnabled(!on);
    if (on && !Game::CampViewEnabled())
    {
        hidesHandles = true;
        Game::HideHandles();
    }
    if (!on && std::exchange(hidesHandles, false)) Game::ShowHandles();
}

// ---- Bars ----

void DialogNewCharacterUnlocked::AllBarsToZero()
{
    energyView->Clear();
    energyView->SetOldEnergy({.Current = 0, .Max = person->Energy->Max});
    for (const SkillListItem& item : viewList)
    {
        item.view->Clear();
        item.view->SetSkill(nullptr);
        item.view->ShowType(item.type);
    }
}

void DialogNewCharacterUnlocked::UpdateBars(Data::SkillType type)
{
    for (const SkillListItem& item : viewList)
        if (item.type == type) item.view->ChangePull(Logic::PersonExtension::FindSkill(person, type));
}

void DialogNewCharacterUnlocked::UpdateEnergyBar()
{
    float most = person->Energy->Max;
    energyView->SetEnergy(person->Energy, false);
    energyView->SetEnergyTransition({.Current = 0, .Max = most}, {.Current = most, .Max = most});
}

}
