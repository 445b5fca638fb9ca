#pragma once

namespace Engine
{
class Stage;
}

namespace Bench
{

// Begins a new game on that stage, as a player's start does, and waits until it can be played.
void BeginGame(Engine::Stage& stage);

}
