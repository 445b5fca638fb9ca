#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

class Camp;
class Duration;
class ItemAmount;
class ItemModifier;
class Map;

// How often people were sent to heal, and how long the first healing takes.
class RehabEffect : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("RehabEffect");

    int DeathCounter = 0;
    Data::Duration* Duration = nullptr;
};

// A factor on durations or costs that can be switched on.
class PercentReduction : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("PercentReduction");

    bool Enabled = false;
    double Percent = 0; // 0.5 halves
    Text Id;
};

// Something that works for a while and must then rest. Times of the game's clock.
class TimedEffect : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("TimedEffect");

    DateTime EffectStart;
    DateTime EffectEnd;
    DateTime CooldownStart;
    DateTime CooldownEnd;
};

// Since when labour is still to be paid, and what was worked out but not yet given.
class LaborTracking : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("LaborTracking");

    DateTime Start;
    DateTime End;
    List<ItemAmount*> _LegacyGains;
    List<ItemModifier*> Production;
};

// What holds for the whole game: which features are in play, boosts, healing and the clock.
class World : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("World");

    bool UseParts = false;
    bool UseBottle = false;
    bool UseSteamEngine = false;
    bool UsePearls = false;
    bool UseHeal = false;
    int PearlLevel = 0;
    bool UsePackage = false;
    bool UseNewBuyerPack = false;
    bool UseGarden = false;
    bool UseEssence = false;
    bool UseHunt = false;
    bool UsePirates = false;
    TimedEffect* SteamEngineGems = nullptr;
    TimedEffect* BottleEffect = nullptr;
    Data::RehabEffect* RehabEffect = nullptr;
    Data::LaborTracking* LaborTracking = nullptr;
    Data::Map* Map = nullptr;   // may be in saved games; the next upgrade takes it out, because the content's counts
    Data::Camp* Camp = nullptr; // the same
    TimeSpan TimeOffset;        // of the game's clock from the device's
    DateTime GameStart;
    bool HasMakersReward = false;
    TimedEffect* SteamEngineAds = nullptr;
    PercentReduction* PermanentTimerReduction = nullptr;
    PercentReduction* ExploreLocationReduction = nullptr;
    PercentReduction* ResourceCostReduction = nullptr;
};

}
