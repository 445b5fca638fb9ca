#pragma once

namespace ThornwakeIsland
{

// Makes all scenes known to the engine, and the colours that texts are written in.
void RegisterScenes();

}
