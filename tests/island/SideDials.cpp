#include "SideDials.h"

#include "engine/draw/Camera.h"
#include "scenes/island/Canvases.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "shell/game/Game.h"
#include "ui/dialogs/GameNavigation.h"

namespace ThornwakeIsland
{

using namespace Engine;

SideDials::SideDials()
{
    RegisterStats();
    RegisterWidgets();
    stage.Add("island",
              [](Node& root)
              {
                  Camera& camera = root.AddChild("camera").Add<Camera>();
                  IslandScreen::AddSides(root, {.Main = &camera, .Map = nullptr, .Build = nullptr});
              });
    forage = Game::ForageView();
    labor = Game::LaborView();
    forage->Init();
    labor->Init();
}

SideDials::~SideDials()
{
    forage->Unload();
    labor->Unload();
    GameNavigation::Destroy();
}

void SideDials::Begin(const std::string& elements)
{
    forage->Unload();
    labor->Unload();
    Quit();
    Open(Compile(elements + "<init><unlock><all id='forage'/><all id='labor'/><all id='person'/></unlock></init>"));
    Data::Collection::AddIcons();
    forage->Load();
    labor->Load();
    Look();
}

void SideDials::Look()
{
    stage.Run(2);
}

}
