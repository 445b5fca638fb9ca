#pragma once

#include "engine/core/Maths.h"
#include "rules/garden/GardenTypes.h"

#include <string>
#include <vector>

namespace Engine
{
struct Sprite;
}

// What a tile can be, and what becomes of it. Whoever wants to know what grows reads assets/content/garden/growth.tsv.
namespace ThornwakeIsland::Gardens
{

class Growth;

// States that rules ask for by name. A summer garden is dug from earth, a winter one lies on ice.
namespace GardenStateIds
{
inline constexpr std::string_view EARTH = "E", DESERT = "D", MUD = "M", VERMIN = "V";
inline constexpr std::string_view ICE = "L", HOLE = "H", KETTLE = "C";
inline constexpr std::string_view SPECIAL_RAIN = "SR", SPECIAL_SUN = "SS", SPECIAL_RAINBOW = "SRB";

constexpr bool IsSpecial(std::string_view id)
{
    return id == SPECIAL_RAIN || id == SPECIAL_SUN || id == SPECIAL_RAINBOW;
}
constexpr bool IsTree(std::string_view id)
{
    return id.starts_with('T');
}
}

struct GardenStateReward
{
    GardenProduceType produce = GardenProduceType::NONE; // a special starts its rain or sun instead of paying
    int points = 0;
    int amount = 1; // so many pieces
};

// One step that a tile can take.
struct GardenStateTransition
{
    GardenAdditionType addition = GardenAdditionType::NONE;
    std::string state;                      // where it leads
    Engine::Sprite* spriteBack = nullptr;   // shows what is coming behind the animation
    std::vector<Engine::Sprite*> animation; // in order, 30 a second
    bool animationReverse = false;          // from the last one to the first
    bool animationYoyo = false;             // there and back
    bool autoTrigger = false;               // taken by itself, a frame after the tile has settled
    int loopTrigger = -1;                   // only for a tile that came back to its state less often than that; 0 or less: always
    float chanceTrigger = 1;                // taken so often when it could be
    Engine::Sprite* icon = nullptr;         // what it wants, in notes
    bool iconShow = true;                   // and as a hint on the tile
    Engine::Vec2 positionOffset = {0, -14}; // of the tile's picture
    std::vector<GardenStateReward> reward;  // paid when the tile has settled in the new state
    bool spawnSpecial = false;              // several of these at once leave a special behind
    bool addSourceTransitionToState = true; // of a seed: it grows where it falls; else only a level puts the plant there

    std::string ToString(Season season) const;
};

struct GardenState
{
    std::string id;
    Engine::Sprite* sprite = nullptr;
    Engine::Sprite* spriteBack = nullptr;
    std::vector<Engine::Sprite*> spriteAnimation;
    bool showInChain = true; // notes show it as a stage of its plant
    bool showBar = false;    // how often it was repeated
    bool showParticles = false;
    Engine::Rgba particleColor;
    Engine::Vec2 positionOffset = {0, -14};
    std::vector<GardenStateTransition> transitions; // the first that fits is taken

    // What such an addition does to a tile that came back to this state so often; null where it may not fall. A tile of a level
    // may have a target of its own in place of the limits of its steps, else -1.
    const GardenStateTransition* GetTransition(const Growth& garden, GardenAdditionType addition, int repeats, int target = -1) const;

    // Only what the state itself knows of that addition.
    const GardenStateTransition* GetInherentTransition(GardenAdditionType addition, int repeats, int target = -1) const;

    // What it does by itself. In winter a tile has to come back to this state first, as often as its steps or its level ask.
    const GardenStateTransition* GetAutoTransition() const;
    const GardenStateTransition* GetAutoTransition(const Growth& garden, int repeats, int target = -1) const;

    // The step that surely leads on: neither back to where it comes from, nor by chance.
    const GardenStateTransition* GetNextTransition() const;

    int GetLoopCount(int target = -1) const; // how often it has to be repeated; 0 when it needn't
    const std::string* GetDestinationState(GardenAdditionType addition) const;

    std::string ToString() const;
};

struct GardenAddition
{
    GardenAdditionType type = GardenAdditionType::NONE;
    Engine::Sprite* sprite = nullptr;
    Engine::Sprite* spriteMini = nullptr;
    int unlockLevel = 0; // known after that level
};

// Something that grows, from its seed to what it pays.
struct GardenChain
{
    GardenAddition addition;
    std::string sourceState; // the ground it needs; empty for what only a level puts there
    GardenStateTransition sourceTransition;
    std::vector<GardenState*> states;
    std::string name; // when there is no text
    int i18n = -1;

    const GardenState* GetState(std::string_view id) const;
    std::vector<const GardenState*> Stages() const; // from the seed on, as far as one surely leads to the next
    const std::string& Name() const;
};

}
