#include "engine/core/Node.h"
#include "scenes/island/Canvases.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddSides(Node& root, const Cameras& cameras)
{
    AddCanvas(root, "forage canvas", cameras.Main, 3);
    AddCanvas(root, "forage handle canvas", cameras.Main, 4);
    AddCanvas(root, "labor canvas", cameras.Main, 3);
    AddCanvas(root, "labor handle canvas", cameras.Main, 4);
}

}
