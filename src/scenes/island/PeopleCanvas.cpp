#include "engine/core/Node.h"
#include "scenes/island/Canvases.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddPeople(Node& root, const Cameras& cameras)
{
    AddCanvas(root, "people canvas", cameras.Main, 100);
}

}
