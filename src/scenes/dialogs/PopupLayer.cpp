#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddPopups(DialogCanvas& canvas)
{
    Node& node = canvas.mainContainer->AddChild("popups");
    node.SetSize({240, 62});
    PopupManagerView& layer = node.Add<PopupManagerView>();
    layer.dialogCanvas = &canvas;
    layer.preventBack = true; // each popup is on the back stack itself
    layer.container = &node.AddChild("container");
    layer.container->SetAnchors({0, 0.24f}, {1, 0.76f});
    layer.container->SetSizeDelta({0, 0});
}

extern const Exhibit Popups{.AddTo = &AddPopups};

}
