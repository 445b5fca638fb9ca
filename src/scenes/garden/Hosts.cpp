#include "garden/host/DialogGarden.h"
#include "garden/host/DialogGardenWinter.h"
#include "scenes/Subjects.h"
#include "scenes/garden/Game.h"
#include "ui/dialogs/DialogCanvas.h"

namespace ThornwakeIsland
{

using namespace Engine;

template<class Host> static void AddHost(DialogCanvas& canvas, const char* name)
{
    Host& host = canvas.mainContainer->AddChild(name).Add<Host>();
    host.dialogCanvas = &canvas;
    host.useDialogCamera = host.disableUICamera = host.hideOnClose = true; // it covers everything
    host.useShade = false;
    host.build = &Gardens::AddGame;
}

static void AddHosts(DialogCanvas& canvas)
{
    AddHost<DialogGarden>(canvas, "garden");
    AddHost<DialogGardenWinter>(canvas, "winter garden");
}

extern const Exhibit GardenHosts{.AddTo = &AddHosts};

}
