#pragma once

#include "content/records/Base.h"

namespace ThornwakeIsland::Data
{

class Amount;
class DescriptionInfo;
class Duration;
class EnergyModifier;
class HealthModifier;
class IconInfo;
class Modifier;
class SkillModifier;

enum class ItemLayout : int32_t
{
    Back,
    Front
};

// Something the player can own.
class Item : public Base
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Item");

    Data::Amount* Amount = nullptr; // the stock
    Data::Duration* Duration = nullptr;
    Data::DescriptionInfo* DescriptionInfo = nullptr;
    Data::IconInfo* IconInfo = nullptr;
    ItemLayout Layout = ItemLayout::Back; // whether a tool is drawn behind or before the body
};

// Food, wood, gems and the like.
class Resource : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Resource");
};

enum class PartType : int32_t
{
    Building,
    Hunt,
    Pirates,
    Sock
};

// Found by searching sites, needed by buildings.
class Part : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Part");

    PartType Type = PartType::Building;
};

// May be in saved games. No content has any, so an update drops it.
class Food : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Food");

    List<HealthModifier*> HealthModifiers;
    List<EnergyModifier*> EnergyModifiers;
};

// Changes the person who takes it, for good.
class Buff : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Buff");

    List<Modifier*> Modifiers;
};

class Hat : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Hat");

    List<SkillModifier*> SkillModifiers; // while it is worn
};

class Tool : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Tool");

    List<SkillModifier*> SkillModifiers; // while it is carried
};

class Key : public Item
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Key");

    bool Visible = false;
};

}
