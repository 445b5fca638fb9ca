#pragma once

#include "engine/core/Maths.h"

namespace ThornwakeIsland
{

class ExploreView;

// A stamp on a stick, so far from the middle of the marker's place. Fingers may touch what lies between, too.
void FillMarker(ExploreView& marker, Engine::Vec2 below);

inline constexpr int AboveMarkers = 106; // the order of a canvas on the map that fingers reach before any marker

}
