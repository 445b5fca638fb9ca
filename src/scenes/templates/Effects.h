#pragma once

#include "scenes/templates/Pieces.h"

namespace Engine
{
class Particles;
}

namespace ThornwakeIsland
{

class MedalEffect;

// What flies, burns and speaks, above all that stands on the screen already: the layers for it and its templates.
void AddEffects(Engine::Node& root);

// The medal of a finished building.
MedalEffect& AddMedal(Engine::Node& parent, Engine::Vec2 place);

// Sparks all over a card: while gems are at work on it, and when that is over.
struct RushSparks
{
    Engine::Particles *Running, *End;
};
RushSparks AddRushSparks(Engine::Node& card);

}
