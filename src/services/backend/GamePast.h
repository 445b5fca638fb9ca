#pragma once

#include "engine/core/values/DateTime.h"

#include <string>
#include <vector>

namespace ThornwakeIsland
{
namespace Data
{
class GameData;
}

// What the player did to a game, as far as that tells which of two games went on from the other, whatever the clocks of their devices say.
// It lies in the game itself.
struct GamePast
{
    // From when a game was loaded until it was put away. Those in which nobody touched it don't count.
    struct Sitting
    {
        std::string Id; // by chance
        int Touches = 0;
    };

    static GamePast Of(const Data::GameData& game);
    void KeepInGame() const; // in the running one

    // Whether all that was done to the other game was done to this one, too. False when that isn't known.
    bool Contains(const GamePast& other) const;

    // How often this game was touched since both went their own ways.
    int TouchesBeyond(const GamePast& other) const;

    Engine::DateTime Touched;      // for the last time; the default when that isn't known
    std::vector<Sitting> Sittings; // the last ones, the newest at the end
};

}
