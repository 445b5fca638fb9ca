#include "shop/tiles/CharacterTile.h"

#include "content/records/people/Person.h"
#include "engine/core/Pool.h"
#include "ui/people/CharacterView.h"
#include "ui/people/EnergyView.h"
#include "ui/people/PersonName.h"
#include "ui/people/SkillListView.h"

namespace ThornwakeIsland
{

// Whoever stood here may have gone to the beach.
void CharacterTile::OnModelChange()
{
    characterContainer->SetActive(true);
}

void CharacterTile::Refresh()
{
    if (!model) return;
    if (!characterView)
    {
        characterView = Engine::Pool::Named("views").Spawn<CharacterView>("CharacterView", characterContainer);
        characterView->Object->SetAnchors({0.5f, 0}, {0.5f, 0});
        characterView->Object->SetPosition({});
        characterView->Init();
    }
    characterView->SetPerson(model);
    WriteName(*personName, *model);
    if (energyView) energyView->SetEnergy(model->Energy, true);
    skillListView->SetPerson(model);
}

void CharacterTile::Clear()
{
    characterContainer->SetActive(true);
    skillListView->Clear();
    if (energyView) energyView->Clear();
    if (CharacterView* figure = std::exchange(characterView, nullptr))
    {
        figure->Clear();
        Engine::Pool::Named("views").Return(figure->Object);
    }
    Forget();
}

}
