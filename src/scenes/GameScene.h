#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// The island: all that is played on one screen.
void BuildGameScene(Engine::Scene& scene);

}
