#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// Any story of the island, as often as one likes: ./play --scene stories. Nothing of it is saved.
void BuildStoriesScene(Engine::Scene& scene);

}
