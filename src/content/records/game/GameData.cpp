#include "content/records/game/GameData.h"

#include "content/records/Duration.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/Settings.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "engine/device/Clocks.h"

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
    World->PermanentTimerReduction->Percent = 0.5;
}

}
