#include "engine/draw/Image.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;

void AddCamp(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "camp canvas", cameras.Main, 0);
    Node& sky = canvas.AddChild("sky"); // above the picture, on tall screens
    sky.Stretch();
    sky.Add<Image>().Color = {0x2b / 255.0f, 0x87 / 255.0f, 0xa6 / 255.0f, 1};
    Node& ground = Pieces::Picture(canvas, "camp");
    ground.SetAnchors({0.5f, 0}, {0.5f, 0});
    ground.SetPivot({0.5f, 0});
}

}
