#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "scenes/island/Canvases.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddMap(Node& root, const Cameras& cameras)
{
    AddCanvas(root, "map canvas", cameras.Map, 5).Get<Canvas>()->SetEnabled(false);
    AddCanvas(root, "map handle canvas", cameras.Main, 6);
}

}
