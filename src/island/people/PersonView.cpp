/*
 * Fills a card from its person, passes touches to whoever moves the card, and previews what a
 * place would change. OnModelChange fetches a figure from the "views" pool if the card has none,
 * Refresh writes the values, and Clear gives the figure back and drops the handlers. Whether
 * Refresh plays recent changes or holds them back depends on this card being the stack's current
 * one.
 */
#include "island/people/PersonView.h"

#include "content/records/Equipment.h"
#include "content/records/items/Item.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Build.h"
#include "content/records/places/Explore.h"
#include "content/records/places/Forage.h"
#include "content/records/places/Labor.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/letters/Label.h"
#include "island/people/PeopleView.h"
#include "rules/fight/Enemy.h"
#include "rules/helpers/LocationExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/people/PersonManager.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/game/Game.h"
#include "ui/people/CharacterView.h"
#include "ui/people/ChargeView.h"
#include "ui/people/EnergyView.h"
#include "ui/people/PersonName.h"
#include "ui/people/SkillListView.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using Data::SkillType;

static constexpr float NameHeight = 57, NameAboveCharge = 66;

bool PersonView::Interact() const
{
    return back->CatchesInput;
}

void PersonView::SetInteract(bool on)
{
    back->CatchesInput = on;
}

void PersonView::LetGo()
{
    for (Hand* hand : {&onDown, &onDrag, &onUp, &onLost}) hand->Clear();
}

// ---- Touches ----

void PersonView::OnPointerDown(PointerEvent& pointer)
{
    // Without a listener for the press isHeld stays false, so the drag and the release of that
    // press are dropped as well.
    isHeld = onDown && Game::TutorialCanDeploy(nullptr, model);
    if (isHeld) onDown(pointer, this);
}

void PersonView::OnDrag(PointerEvent& pointer)
{
    if (isHeld) onDrag(pointer, this);
}

void PersonView::OnPointerUp(PointerEvent& pointer)
{
    // The flag is cleared before the handler runs, so a press ends once, either here or in
    // OnPointerLost.
    if (std::exchange(isHeld, false)) onUp(pointer, this);
}

void PersonView::OnPointerLost(PointerEvent& pointer)
{
    if (std::exchange(isHeld, false)) onLost(pointer, this);
}

// ---- Life ----

void PersonView::Init()
{
    energyView->Init();
    // A second Init only renews the energy view, as the figure is already there.
    if (characterView) return;
    characterView = Pool::Named("views").Spawn<ThornwakeIsland::CharacterView>("CharacterView", characterContainer);
    Node* figure = characterView->Object;
    figure->SetAnchors({0.5f, 0}, {0.5f, 0});
    figure->SetPosition({});
    characterView->Init();
}

void PersonView::Clear()
{
    LetGo();
    SetInteract(true);
    // Also forgets the place, or the next person held over the same one would get no preview.
    SetPotentialDrop(nullptr);
    skillListView->Clear();
    // Emptying the member lets OnModelChange see that the next person needs a new figure.
    if (ThornwakeIsland::CharacterView* figure = std::exchange(characterView, nullptr))
    {
        Pool::Named("views").Return(figure->Object);
        figure->Clear();
    }
}

void PersonView::OnModelChange()
{
    if (!characterView) Init();
    for (Node* effect : effects) effect->SetActive(false);
    energyView->Clear();
}

void PersonView::Refresh()
{
    if (!model) return;
    WriteName(*personName, *model);
    energyView->SetEnergy(model->Energy, true);
    bool hasCharges = PersonExtension::HasCharges(model);
    chargeView->SetCharge(hasCharges ? model->Charge : nullptr);
    // The name moves up from 57 to 66 to make room for the charge.
    personName->Object->SetPosition({0, hasCharges ? NameAboveCharge : NameHeight});
    skillListView->SetPerson(model);
    if (characterView) characterView->SetPerson(model);

    // Changes are used up only on the current card, and only while GameNavigation counts nothing.
    // Otherwise the old values stay on show and the changes wait.
    const PeopleView* stack = GameMember::Find<PeopleView>();
    if (stack && stack->CurrentView() == this && !GameNavigation::Count())
        PlayChanges();
    else
        ShowOldValues();
}

void PersonView::PlayChanges()
{
    for (const PersonManager::ChangeTransition& change : PersonManager::GetChangeTransitions(model, true))
    {
        // Changes of other types are taken along here too, but only energy has something to play.
        if (change.Type != ChangeTransitionType::Energy) continue;
        energyView->SetEnergyTransition(change.From, change.To);
        animation->Play("personCampHeal");
    }
}

void PersonView::ShowOldValues()
{
    // Anything but Energy and UpgradePerson counts as a change of skills.
    bool hasNewSkills = false;
    for (const PersonManager::ChangeTransition& change : PersonManager::GetChangeTransitions(model, false))
        if (change.Type == ChangeTransitionType::Energy)
            energyView->SetOldEnergy(change.From);
        else
            hasNewSkills |= change.Type != ChangeTransitionType::UpgradePerson;
    if (hasNewSkills) skillListView->SetPerson(model);
}

// ---- What a place would do ----

void PersonView::SetPotentialDrop(Data::Location* location)
{
    // The same place again returns at once, so callers may repeat it while the card is dragged.
    if (location == potentialDropLocation) return;
    potentialDropLocation = location;

    // Only a forage with consumables previews its item. One without them falls through to the last
    // branch, which lights Forage for it and for labor, and None for null.
    if (const auto* spot = As<Data::Forage>(location); spot && LocationExtension::HasConsumables(spot))
        PreviewItem(spot->ItemAmount->Item);
    else if (const auto* site = As<Data::Explore>(location))
    {
        std::optional<Enemy> enemy = LocationExtension::GetEnemy(site);
        // Fight counts only against an enemy that has a person. With no enemy, or another kind, it
        // is Explore.
        skillListView->HighliteSkill(enemy && enemy->person ? SkillType::Fight : SkillType::Explore);
    }
    else if (As<Data::Build>(location))
        skillListView->HighliteSkill(SkillType::Build);
    else
        skillListView->HighliteSkill(As<Data::Forage>(location) || As<Data::Labor>(location) ? SkillType::Forage : SkillType::None);
}

// Shows what an item would change in this person: a tool takes the place of the one they hold. What they can't use changes nothing.
void PersonView::PreviewItem(const Data::Item* item)
{
    auto all = [](const List<Data::SkillModifier*>& modifiers) { return SkillListView::Modifiers(modifiers.begin(), modifiers.end()); };
    SkillListView::Modifiers gains, losses;
    const Data::Equipment* equipment = model->Equipment;
    // With a tool in hand, its modifiers become losses and the new tool's become gains; with empty
    // hands there are only gains. A person without equipment gets neither.
    if (const auto* tool = As<Data::Tool>(item); tool && equipment && equipment->CanEquipTool)
    {
        gains = all(tool->SkillModifiers);
        if (equipment->Tool) losses = all(equipment->Tool->SkillModifiers);
    }
    else if (const auto* hat = As<Data::Hat>(item); hat && equipment && equipment->CanEquipHat)
    {
        gains = all(hat->SkillModifiers);
        if (equipment->Hat) losses = all(equipment->Hat->SkillModifiers);
    }
    else if (const auto* buff = As<Data::Buff>(item); buff && !As<Data::Mech>(model))
        for (const Data::Modifier* modifier : buff->Modifiers)
            if (const auto* skill = As<Data::SkillModifier>(modifier)) gains.push_back(skill);
    // An item without effect is passed on too, as two empty lists.
    skillListView->HighliteMultipleSkills(gains, losses);
}

}
