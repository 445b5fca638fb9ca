#pragma once

namespace Engine
{
class Scene;
}

namespace ThornwakeIsland
{

// What speaks with the services outside. It comes with the first scene, and stays for the whole run of the program.
void AddServices(Engine::Scene& scene);

}
