#pragma once

namespace ThornwakeIsland
{

// Makes all scenes and templates known to the engine. Once, when the program starts.
void RegisterScenes();

}
