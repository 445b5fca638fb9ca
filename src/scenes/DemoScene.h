#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// Shows what the engine can do, each thing once: ./play --scene demo.
void BuildDemoScene(Engine::Scene& scene);

}
