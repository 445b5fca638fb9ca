#include "content/records/DescriptionInfo.h"
#include "content/records/Equipment.h"
#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/people/Bird.h"
#include "content/records/people/Mech.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "island/people/PersonIndicator.h"
#include "island/people/PersonView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Pieces.h"
#include "ui/people/ChargeView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Person;

static PersonView& ShowCard(Node& screen, const char* kind, Person* person, float y)
{
    PersonView& card = *Pool::Named("views").Spawn<PersonView>(kind, &screen);
    card.Object->SetPosition({0, y});
    card.Init();
    card.SetModel(person);
    return card;
}

static void ShowTwo(Node& screen, const char* above, const char* below)
{
    ShowCard(screen, "PersonView", Collection::GetObject<Person>(above), 120);
    ShowCard(screen, "PersonView", Collection::GetObject<Person>(below), -60);
}

// People with tool and hat, held over a spot with a meal.
static void ShowEquipped(Node& screen)
{
    for (float y = 120; const char* id : {"person_maud", "person_teddy"})
    {
        Person* person = Collection::GetObject<Person>(id);
        person->Equipment->Tool = Collection::GetObject<Data::Tool>("tool_billhook");
        person->Equipment->Hat = Collection::GetObject<Data::Hat>("hat_palm");
        ShowCard(screen, "PersonView", person, y).SetPotentialDrop(Collection::GetObject<Data::Location>("forage_chowder"));
        y -= 180;
    }
}

static Data::Bird* MakeBird(const char* icon, Data::RarityType rarity)
{
    Data::Bird* bird = New<Data::Bird>();
    bird->Rarity = rarity;
    bird->IconInfo = New<Data::IconInfo>();
    bird->IconInfo->IconId = icon;
    bird->DescriptionInfo = New<Data::DescriptionInfo>();
    bird->DescriptionInfo->TitleId = 30218;
    bird->DescriptionInfo->DescriptionId = 30219;
    return bird;
}

static void ShowBirds(Node& screen)
{
    ShowCard(screen, "PersonBirdView", MakeBird("bird_woodp", Data::RarityType::Epic), 120);
    ShowCard(screen, "PersonBirdView", MakeBird("bird_pigeon", Data::RarityType::Rare), -60);
}

// A walking crab with two at the levers, who is here for two more turns.
static void ShowMech(Node& screen)
{
    Data::Mech* mech = New<Data::Mech>();
    mech->IconInfo = Collection::GetObject<Person>("person_crab")->IconInfo;
    mech->DescriptionInfo = Collection::GetObject<Person>("person_crab")->DescriptionInfo;
    mech->Crew = {Collection::GetObject<Person>("person_adam"), Collection::GetObject<Person>("person_sara")};
    for (const Data::Skill* skill : mech->Crew.First()->Skills) mech->Skills.Add(New<Data::Skill>())->Type = skill->Type;
    ShowCard(screen, "PersonMechView", mech, 120);

    ChargeView& charge = *Pool::Named("stats").Spawn<ChargeView>("ChargeView", &screen);
    Data::Amount* turns = New<Data::Amount>();
    turns->RawCurrent = 2;
    turns->Max = 3;
    charge.SetCharge(turns);
    for (float x : {-30, 30})
    {
        PersonIndicator& mark = *Pool::Named("views").Spawn<PersonIndicator>("PersonIndicator", &screen);
        mark.Object->SetPosition({x, -30});
        mark.SetOn(x > 0);
    }
}

extern const Exhibit PeoplePages{
    .Pages = {
        {"PersonView CharacterView EnergyView SkillView", [](Node& screen) { ShowTwo(screen, "person_adam", "person_robert"); }},
        {"PersonView oliver ines", [](Node& screen) { ShowTwo(screen, "person_oliver", "person_ines"); }},
        {"PersonView tobias sara", [](Node& screen) { ShowTwo(screen, "person_tobias", "person_sara"); }},
        {"PersonView ill", [](Node& screen) { ShowTwo(screen, "person_weak_adam", "person_badger"); }},
        {"PersonView equipped", &ShowEquipped},
        {"PersonBirdView", &ShowBirds},
        {"PersonMechView ChargeView PersonIndicator", &ShowMech},
    }};

}
