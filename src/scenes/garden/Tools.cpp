#include "scenes/garden/Tools.h"

#include "game/tools/DeveloperTools.h"
#include "garden/GameGarden.h"
#include "garden/GardenTools.h"
#include "scenes/templates/Pieces.h"
#include "scenes/templates/ToolKeys.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace Pieces;
using namespace ToolKeys;

static void AddKeys(Node& panel, GardenTools& tools)
{
    constexpr float Width = 46, First = -120, Step = 48, Rows[] = {32, 7, -18};
    auto place = [&](int column, int row) { return Vec2{First + float(column) * Step, Rows[row]}; };
    auto add = [&](const char* words, int column, int row, void (GardenTools::*does)())
    { AddTool(panel, words, place(column, row), Width).Add(&tools, does); };
    add("back", 0, 0, &GardenTools::PreviousLevel);
    add("on", 1, 0, &GardenTools::NextLevel);
    add("again", 2, 0, &GardenTools::RestartLevel);
    add("win", 3, 0, &GardenTools::FinishLevel);
    tools.number = &AddField(panel, "number", place(4, 0), Width);
    add("open", 5, 0, &GardenTools::OpenLevel);

    add("table", 0, 1, &GardenTools::OnLevelLoad);
    add("notes", 1, 1, &GardenTools::NoIntroToggle);
    add("copy", 2, 1, &GardenTools::Copy);
    add("paste", 3, 1, &GardenTools::Paste);
    add("dig over", 4, 1, &GardenTools::ResetTiles);
    add("moves", 5, 1, &GardenTools::SetMoves);

    add("rain", 0, 2, &GardenTools::AddRainTile);
    add("sun", 1, 2, &GardenTools::AddSunTile);
    add("rainbow", 2, 2, &GardenTools::AddRainbowTile);
    if (tools.garden->season == Season::Summer) add("shovel", 3, 2, &GardenTools::AddShovel);
    add("reload", 4, 2, &GardenTools::SaveLoad);
    tools.about = &Words(panel, "", {0, -38}, {284, 12}, Ink, 8);
}

Node& AddTools(Node& screen, GameGarden& garden)
{
    Node* panel = nullptr;
    screen.AddChild("foot",
                    [&](Node& foot)
                    {
                        foot.SetAnchors({0.5f, 0}, {0.5f, 0});
                        panel = &Piece(foot, "card", {0, 74}, {296, 100});
                        panel->Name = "garden tools";
                        GardenTools& tools = panel->Add<GardenTools>();
                        tools.garden = &garden;
                        AddKeys(*panel, tools);
                        foot.Add<DeveloperTools>().panel = panel;
                    });
    return *panel;
}

}
