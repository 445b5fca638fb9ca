#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "island/people/IdleHands.h"
#include "island/people/PeopleIndicator.h"
#include "island/people/PeopleView.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland::IslandScreen
{

using namespace Engine;
using namespace Pieces;

// The arrows stand at both sides of the cards, where a thumb finds them; the number looks out from behind the top card.
static PeopleIndicator& AddIndicator(Node& cards)
{
    PeopleIndicator* indicator = nullptr;
    cards.AddChild("people indicator",
                   [&](Node& node)
                   {
                       indicator = &node.Add<PeopleIndicator>();
                       indicator->counter = &node.AddChild("place"); // where a card lies that is away
                       Piece(*indicator->counter, "marker_selector", {}, {166, 166}).Get<Image>()->CatchesInput = false;
                       Node& count = Piece(*indicator->counter, "slot", {0, 94}, {40, 26});
                       indicator->peopleCountText = &Words(count, "", {0, 3}, {34, 14}, Cream, 9);

                       auto arrow = [&](const char* name, const char* picture, float side)
                       {
                           Button& button = RoundKey(node, name, picture, {});
                           button.Object->SetAnchors({(side + 1) / 2, 0.5f}, {(side + 1) / 2, 0.5f});
                           button.Object->SetPosition({side * 82, -46}); // below the last seat of a workshop
                           return &button;
                       };
                       indicator->left = arrow("previous person", "arrow_left", -1);
                       indicator->right = arrow("next person", "arrow_right", 1);
                       indicator->leftArrow = indicator->left->Object;
                       indicator->rightArrow = indicator->right->Object;
                   });
    return *indicator;
}

void AddPeople(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "people canvas", cameras.Main, 100);
    canvas.AddChild("people",
                    [&](Node& node)
                    {
                        node.SetAnchors({0, 0}, {1, 0});
                        node.SetPosition({0, 148});
                        PeopleView& people = node.Add<PeopleView>();
                        people.canvas = canvas.Get<Canvas>();
                        people.containerTransform = &node.AddChild("cards");
                        people.groupControls = &AddIndicator(*people.containerTransform);
                        node.Add<IdleHands>().people = &people;
                    });
}

}
