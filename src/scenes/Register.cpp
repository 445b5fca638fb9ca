#include "scenes/Register.h"

#include "engine/core/Scenes.h"
#include "scenes/DemoScene.h"

namespace ThornwakeIsland
{

void RegisterScenes()
{
    Engine::Scenes::Register("demo", &BuildDemoScene);
}

}
