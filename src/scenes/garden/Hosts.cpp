#include "game/tools/DeveloperTools.h"
#include "garden/GameGarden.h"
#include "garden/host/DialogGarden.h"
#include "garden/host/DialogGardenWinter.h"
#include "scenes/Subjects.h"
#include "scenes/garden/Game.h"
#include "scenes/garden/Tools.h"
#include "ui/dialogs/DialogCanvas.h"

namespace ThornwakeIsland
{

using namespace Engine;

static Gardens::GameGarden& AddGameWithTools(Node& parent, Gardens::Season season)
{
    Gardens::GameGarden& garden = Gardens::AddGame(parent, season);
    if (DeveloperTools::AreOffered) Gardens::AddTools(*garden.Object, garden);
    return garden;
}

template<class Host> static void AddHost(DialogCanvas& canvas, const char* name)
{
    Host& host = canvas.mainContainer->AddChild(name).Add<Host>();
    host.dialogCanvas = &canvas;
    host.useDialogCamera = host.disableUICamera = host.hideOnClose = true; // it covers everything
    host.useShade = false;
    host.build = &AddGameWithTools;
}

static void AddHosts(DialogCanvas& canvas)
{
    AddHost<DialogGarden>(canvas, "garden");
    AddHost<DialogGardenWinter>(canvas, "winter garden");
}

extern const Exhibit GardenHosts{.AddTo = &AddHosts};

}
