#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// A fire in the dark, then an evening on the beach with a bar that fills.
void BuildLoaderScene(Engine::Scene& scene);

// The same fire, while the island is replaced by another one.
void BuildReloadScene(Engine::Scene& scene);

}
