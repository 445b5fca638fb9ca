#include "engine/core/Node.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/layout/GridLayout.h"
#include "scenes/island/Canvases.h"
#include "scenes/shop/ShopPieces.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Pieces.h"
#include "shop/DialogNewCharacterUnlocked.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static Node& AddSheet(Node& node, DialogNewCharacterUnlocked& view)
{
    constexpr int Welcome = 541;
    Node& sheet = Piece(node, "card", {}, {238, 148});
    sheet.SetAnchors({0.5f, 1}, {0.5f, 1});
    sheet.SetPosition({0, -149});
    Node& ribbon = Piece(sheet, "title", {0, 74}, {174, 24});
    Words(ribbon, Welcome, {0, 2}, {130, 16}, Cream);
    view.personViewCanvasGroup = &sheet.Add<CanvasGroup>();
    view.personViewCanvasGroup->CatchesInput = false;
    view.personName = &Words(sheet, "", {0, 30}, {214, 50}, Ink, 12);

    Node& bars = sheet.AddChild("bars");
    bars.SetPosition({0, -34});
    bars.SetSize({216, 66});
    GridLayout& grid = bars.Add<GridLayout>();
    grid.CellSize = {108, 22};
    view.energyView = &AddEnergyBar(bars);
    view.viewList = AddSkillBars(bars);
    return sheet;
}

void ShopPieces::AddNewcomer(Node& canvas)
{
    canvas.AddChild("newcomer",
                    [](Node& node)
                    {
                        node.Stretch();
                        auto& view = node.Add<DialogNewCharacterUnlocked>();
                        AddSheet(node, view);
                        auto onTheBeach = [&](Node& thing, Vec2 place)
                        {
                            thing.SetAnchors({0.5f, 0}, {0.5f, 0});
                            thing.SetPivot({0.5f, 0});
                            thing.SetPosition(place);
                        };
                        view.targetPosition = {0, 34};
                        view.luggage = &node.AddChild("luggage");
                        onTheBeach(*view.luggage, {50, 32});
                        onTheBeach(Picture(*view.luggage, "luggage_trunk"), {});
                        onTheBeach(Picture(*view.luggage, "luggage_hatbox_1"), {1, 17});
                        view.characterContainer = &node.AddChild("figure");
                        onTheBeach(*view.characterContainer, view.targetPosition);
                    });
}

void IslandScreen::AddNewcomers(Node& root, const Cameras& cameras)
{
    Node& canvas = AddCanvas(root, "newcomer canvas", cameras.Main, 500);
    canvas.Get<Canvas>()->Layer = SortLayer::Dialogs;
    ShopPieces::AddNewcomer(canvas);
}

}
