#pragma once

#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

class MedalEffect;

// What flies, burns and speaks, above all that stands on the screen already: the layers for it and its templates.
void AddEffects(Engine::Node& root);

// The medal of a finished building.
MedalEffect& AddMedal(Engine::Node& parent, Engine::Vec2 place);

}
