#pragma once

#include "content/records/Amount.h"
#include "content/records/Assignment.h"
#include "content/records/Duration.h"
#include "content/records/Equipment.h"
#include "content/records/Modifier.h"
#include "content/records/game/CookBook.h"
#include "content/records/game/CookBookVersion.h"
#include "content/records/game/GameData.h"
#include "content/records/game/GardenData.h"
#include "content/records/game/LiveEvent.h"
#include "content/records/game/LocalizationData.h"
#include "content/records/game/Settings.h"
#include "content/records/game/Tutorial.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Build.h"
#include "content/records/places/Camp.h"
#include "content/records/places/Map.h"
#include "content/records/recipes/ShopItem.h"
#include "content/records/recipes/Story.h"
#include "content/records/recipes/Want.h"
#include "save/records/EnumMembers.h"

// The roots, which are stored on their own (game, content, versions, texts of a language), and the records that only they hold.

namespace ThornwakeIsland::Format
{

template<> struct Stored<Data::GameData>
{
    template<class Io> static void Fields(Io& field, Data::GameData& game)
    {
        field(1, game.Recipes);
        field(2, game.Assignments);
        field(3, game.CookBookVersion);
        field(10, game.Objects);
        field(11, game.Groups);
        field(40, game.Triggers);
        field(42, game.Stories);
        field(50, game.Selected);
        field(51, game.Wants);
        field(52, game.WantAmounts);
        field.Plain(60, game.Achievements);
        field(80, game.Tutorial);
        field(90, game.World);
        field(100, game.UID);
        field(101, game.Settings);
        field(200, game._LegacyGardenData);
        field(201, game.LiveEvents);
        field(202, game.Garden);
    }
};

template<> struct Stored<Data::AchievementInfo>
{
    template<class Io> static void Fields(Io& field, Data::AchievementInfo& achievement)
    {
        field(1, achievement.Id);
        field(2, achievement.Counter);
        field(3, achievement.RewardClaimed);
    }
};

template<> struct Stored<Data::World>
{
    template<class Io> static void Fields(Io& field, Data::World& world)
    {
        field(10, world.UseParts);
        field(11, world.UseBottle);
        field(12, world.UseSteamEngine);
        field(13, world.UsePearls);
        field(14, world.UseHeal);
        field(15, world.PearlLevel);
        field(16, world.UsePackage);
        field(17, world.UseNewBuyerPack);
        field(18, world.UseGarden);
        field(19, world.UseEssence);
        field(20, world.SteamEngineGems);
        field(21, world.BottleEffect);
        field(22, world.RehabEffect);
        field(23, world.UseHunt);
        field(24, world.UsePirates);
        field(30, world.LaborTracking);
        field(60, world.Map);
        field(61, world.Camp);
        field(70, world.TimeOffset);
        field(71, world.GameStart);
        field(80, world.HasMakersReward);
        field(81, world.SteamEngineAds);
        field(90, world.PermanentTimerReduction);
        field(91, world.ExploreLocationReduction);
        field(92, world.ResourceCostReduction);
    }
};

template<> struct Stored<Data::TimedEffect>
{
    template<class Io> static void Fields(Io& field, Data::TimedEffect& effect)
    {
        field(1, effect.EffectStart);
        field(2, effect.EffectEnd);
        field(3, effect.CooldownStart);
        field(4, effect.CooldownEnd);
    }
};

template<> struct Stored<Data::LaborTracking>
{
    template<class Io> static void Fields(Io& field, Data::LaborTracking& tracking)
    {
        field(1, tracking.Start);
        field(2, tracking.End);
        field(5, tracking._LegacyGains);
        field(6, tracking.Production);
    }
};

template<> struct Stored<Data::RehabEffect>
{
    template<class Io> static void Fields(Io& field, Data::RehabEffect& effect)
    {
        field(1, effect.DeathCounter);
        field(2, effect.Duration);
    }
};

template<> struct Stored<Data::PercentReduction>
{
    template<class Io> static void Fields(Io& field, Data::PercentReduction& reduction)
    {
        field(1, reduction.Enabled);
        field(2, reduction.Percent);
        field(3, reduction.Id);
    }
};

template<> struct Stored<Data::Tutorial>
{
    template<class Io> static void Fields(Io& field, Data::Tutorial& tutorial)
    {
        field(1, tutorial.Index);
        field(2, tutorial.Enabled);
    }
};

template<> struct Stored<Data::Equipment>
{
    template<class Io> static void Fields(Io& field, Data::Equipment& equipment)
    {
        field(1, equipment.Tool);
        field(2, equipment.CanEquipTool);
        field(10, equipment.Hat);
        field(11, equipment.CanEquipHat);
    }
};

template<> struct Stored<Data::Settings>
{
    template<class Io> static void Fields(Io& field, Data::Settings& settings)
    {
        field(1, settings.Strings);
        field(2, settings.Ints);
    }
};

template<> struct Stored<Data::GardenData>
{
    template<class Io> static void Fields(Io& field, Data::GardenData& garden)
    {
        field(1, garden.LevelId);
        field(2, garden.Moves);
        field(3, garden.CumulativePoints);
        field(4, garden.CumulativeMoves);
        field(10, garden.BoardState);
        field(11, garden.Data);
        field(20, garden.Goals);
        field(21, garden.CurrentPiece);
        field(22, garden.StoragePiece);
        field(30, garden.GroupId);
    }
};

template<> struct Stored<Data::LiveEvent>
{
    template<class Io> static void Fields(Io& field, Data::LiveEvent& event)
    {
        field(1, event.Name);
        field(2, event.State);
        field(3, event.Start);
        field(4, event.End);
        field(5, event._LegacyCompleted);
        field(6, event.SeenIntroStory);
        field(7, event.SeenOutroStory);
        field(8, event.Reset);
        field(9, event.Before);
    }
};

template<> struct Stored<Data::CookBook>
{
    template<class Io> static void Fields(Io& field, Data::CookBook& book)
    {
        field(1, book.Recipes);
        field(2, book.Version);
        field(3, book.Revision);
        field(4, book.Tag);
        field(12, book.Objects);
        field(13, book.Groups);
        field(14, book.Wants);
        field(15, book.Triggers);
        field(16, book.ShopItems);
        field(17, book.ReverseTriggers);
        field(20, book.Map);
        field(21, book.Camp);
        field(22, book.Init);
        field(23, book.VersionOverride);
    }
};

template<> struct Stored<Data::Tier>
{
    template<class Io> static void Fields(Io& field, Data::Tier& tier)
    {
        field(1, tier.Level);
        field(2, tier.Id);
        field(3, tier.Visible);
        field(4, tier.Type);
        field(5, tier.Category);
        field(6, tier.Order);
    }
};

template<> struct Stored<Data::CookBookVersion>
{
    template<class Io> static void Fields(Io& field, Data::CookBookVersion& version)
    {
        field(1, version.Version);
        field(2, version.Revision);
        field(3, version.Tag);
    }
};

template<> struct Stored<Data::VersionOverride>
{
    template<class Io> static void Fields(Io& field, Data::VersionOverride& rules)
    {
        field(1, rules.UseHalfRushCost);
        field(2, rules.HalfRushCost);
        field(3, rules.UseSteamEngine);
        field(4, rules.RushType);
    }
};

template<> struct Stored<Data::LocalizationData>
{
    template<class Io> static void Fields(Io& field, Data::LocalizationData& texts)
    {
        field(1, texts.LanguageCode);
        field(2, texts.DataVersion);
        field(3, texts.Revision);
        field.Messages(4, texts.Entries);
    }
};

}
