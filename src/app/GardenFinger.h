#pragma once

namespace Engine
{
class Stage;
}

// How scripts play in a garden, with one finger on what the screen shows.
namespace ThornwakeIsland::GardenFinger
{

// Does what the hand on the screen does, and nothing else.
void FollowHand(Engine::Stage& stage);

// Leaves the level of the garden that is open for another one, and shows how that begins.
void OpenLevel(Engine::Stage& stage, int level);

// Reads the notes, and then drags pieces, carefully, until the level is won; a lost level is tried again, a few times.
void PlayLevel(Engine::Stage& stage);

}
