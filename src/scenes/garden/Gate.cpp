#include "scenes/garden/Gate.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "garden/host/GardenButton.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;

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
    gate.bubble = &Pieces::Piece(picture, "tag", {26, 12}, {28, 24});
    Pieces::Reach(picture, {28, 24}, {26, 12}); // where the bubble rests
    Pieces::Picture(*gate.bubble, "garden_hibiscus_min");
}

}
