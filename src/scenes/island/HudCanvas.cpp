#include "engine/core/Node.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Widgets.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

Node& AddHud(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "hud canvas", cameras.Main, 1);
    AddResourceBar(canvas);
    AddCampReminder(canvas, {0, -120});
    return canvas;
}

}
