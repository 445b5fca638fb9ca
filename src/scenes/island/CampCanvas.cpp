#include "engine/core/Node.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddCamp(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "camp canvas", cameras.Main, 0);
    Node& ground = Pieces::Picture(canvas, "camp");
    ground.SetAnchors({0.5f, 0}, {0.5f, 0});
    ground.SetPivot({0.5f, 0});
}

}
