#include "content/records/people/Person.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "island/forage/StackableForageView.h"
#include "island/labor/LaborView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/helpers/LockExtension.h"
#include "rules/work/Work.h"
#include "scenes/Subjects.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

template<class Card> static Card& ShowCard(Node& screen, const char* kind, Vec2 place)
{
    Card& card = *Pool::Named("views").Spawn<Card>(kind, &screen);
    card.Object->SetPosition(place);
    card.Init();
    return card;
}

// A spot to gather at, and things to take along.
static void ShowForage(Node& screen)
{
    Vec2 place{-64, 150};
    for (const char* id : {"forage_driftwood", "forage_chowder", "forage_billhook", "forage_adams_medicine"})
    {
        ForageView& card = ShowCard<ForageView>(screen, "ForageView", place);
        card.SetModel(Collection::GetObject<Data::Forage>(id));
        card.SetSelected(place.Y == 150);
        place.Y -= 110;
    }
    Logic::BuffHelper::GeneratePotions(3);
    auto& potions = ShowCard<StackableForageView>(screen, "StackableForageView", {64, 150});
    for (Data::Forage* spot : Collection::GetGroup<Data::Forage>("forage"))
        if (spot->Generated == "Potion") potions.Add(spot);
}

static void ShowLabor(Node& screen)
{
    auto* rack = Collection::GetObject<Data::Labor>("labor_food_1");
    auto* cage = Collection::GetObject<Data::Labor>("bird_cage");
    for (Data::Labor* place : {rack, cage})
    {
        Logic::LockExtension::Unlock(place);
        Logic::Work::AddPermanent(place);
    }
    for (const char* id : {"person_tobias", "person_ines"}) Logic::Work::Add(rack, Collection::GetObject<Data::Person>(id));
    ShowCard<LaborView>(screen, "LaborView", {-64, 80}).SetModel(rack);
    ShowCard<LaborView>(screen, "BirdCageView", {64, 80}).SetModel(cage);
    ShowCard<LaborView>(screen, "MechAssemblyView", {64, -20}).SetModel(cage);
}

extern const Exhibit SidePages{.Pages = {
                                   {"ForageView StackableForageView", &ShowForage},
                                   {"LaborView BirdCageView MechAssemblyView", &ShowLabor},
                               }};

}
