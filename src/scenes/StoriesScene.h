#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// Any story of the island, as often as one likes: ./play --scene stories. Its saves lie apart from the island's.
void BuildStoriesScene(Engine::Scene& scene);

}
