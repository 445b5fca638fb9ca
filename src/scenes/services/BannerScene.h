#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// Tries out banners: ./play --scene banners. The game itself shows none.
void BuildBannerScene(Engine::Scene& scene);

}
