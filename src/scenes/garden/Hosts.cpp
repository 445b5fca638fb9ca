#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "garden/host/DialogGarden.h"
#include "garden/host/DialogGardenWinter.h"
#include "garden/host/GardenButton.h"
#include "scenes/Subjects.h"
#include "scenes/garden/Game.h"
#include "scenes/garden/Gate.h"
#include "scenes/templates/Pieces.h"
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

void AddGardenGate(Node& canvas, Node& camp)
{
    Node& place = camp.AddChild("gate");
    place.SetPosition({-138, -274}); // between the lighthouse and the ropewalk
    GardenButton& gate = canvas.Add<GardenButton>();
    gate.place = &place;
    Node& picture = Pieces::Picture(place, "garden_gate");
    picture.Name = "garden gate";
    gate.button = &picture.Add<Button>();
    gate.button->Picture = picture.Get<Image>();
    gate.bubble = &Pieces::Piece(place, "tag", {0, 30}, {28, 24});
    Pieces::Picture(*gate.bubble, "garden_hibiscus_min");
}

extern const Exhibit GardenHosts{.AddTo = &AddHosts};

}
