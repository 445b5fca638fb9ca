#pragma once

// Takes the island off this device for good. Whatever ends the program meanwhile: the next start finds the whole island, or none.
namespace ThornwakeIsland::StartOver
{

void Begin();

// At each start, before anything is looked for: does what an earlier program couldn't.
void Finish();

}
