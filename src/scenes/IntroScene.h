#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// How it all began, in five pictures.
void BuildIntroScene(Engine::Scene& scene);

}
