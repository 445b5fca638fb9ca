#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "scenes/island/Canvases.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddBuild(Node& root, const Cameras& cameras)
{
    AddCanvas(root, "build canvas", cameras.Build, 1).Get<Canvas>()->SetEnabled(false);
    AddCanvas(root, "build handle canvas", cameras.Main, 7);
}

}
