/*
 * Sets up a new game's records and keeps three tables in step: objects by id, the same objects by
 * group, and the selected object of a group. Adding and removing go through here so that no table
 * is left behind.
 */
#include "content/records/game/GameData.h"

#include "content/records/Base.h"
#include "content/records/Duration.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/Settings.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "engine/device/Clocks.h"

#include <stdexcept>

namespace ThornwakeIsland::Data
{

GameData::GameData()
    : CookBookVersion(New<Data::CookBookVersion>()), Tutorial(New<Data::Tutorial>()), World(New<Data::World>()),
      Settings(New<Data::Settings>())
{
    CookBookVersion->Version = 40;
    CookBookVersion->Revision = 1;

    World->RehabEffect = New<RehabEffect>();
    World->RehabEffect->Duration = New<Duration>();
    World->RehabEffect->Duration->Hours = 1;
    World->Map = New<Map>();
    World->Camp = New<Camp>();
    World->GameStart = Engine::Clocks::UtcNow();
    World->PermanentTimerReduction = New<PercentReduction>();
    World->PermanentTimerReduction->Id = "-50% reduction";
    // A share of 1, so 0.5 is the half that the id names.
    World->PermanentTimerReduction->Percent = 0.5;
}

// The id is checked first, so a duplicate throws before any group is touched. Id and Group must
// stay the same afterwards, since removal finds the object by them.
void GameData::AddObject(Base* object)
{
    if (!Objects.Add(object->Id, object)) throw std::invalid_argument("the game has an object \"" + object->Id.Value() + "\" already");
    if (List<Base*>* group = GetGroup(object->Group))
        group->Add(object);
    else
        Groups.Add(object->Group, {object});
}

void GameData::RemoveObject(Base* object)
{
    Objects.Remove(object->Id);
    if (List<Base*>* group = GetGroup(object->Group))
    {
        group->Remove(object);
        if (group->IsEmpty()) Groups.Remove(object->Group); // a group goes with its last member
    }
    // Otherwise a group's selection would still point at an object that the game no longer lists.
    Selected.RemoveIf([&](const auto& choice) { return choice.Value == object; });
}

// Null clears the group's selection, so no entry is stored with a null object.
void GameData::SetSelected(std::string_view groupId, Base* object)
{
    if (object)
        Selected.Set(Text(groupId), object);
    else
        Selected.Remove(groupId);
}
}
