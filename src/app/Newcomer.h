#pragma once

namespace Engine
{
class Stage;
}

// How scripts play as somebody who knows nothing of the game, and can't read.
namespace ThornwakeIsland::Newcomer
{

// Does once what the tutorial's hand does, a tap or a drag; waits while there is none. False when the tutorial doesn't lead them any more.
bool Follow(Engine::Stage& stage);

}
