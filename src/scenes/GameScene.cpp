#include "scenes/GameScene.h"

#include "content/language/LocalizationManager.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "events/pirates/PirateManager.h"
#include "game/GameController.h"
#include "game/tools/DeveloperTools.h"
#include "hunt/HuntManager.h"
#include "rules/managers/BuildManager.h"
#include "rules/managers/ExploreManager.h"
#include "rules/managers/ForageManager.h"
#include "rules/managers/LaborManager.h"
#include "rules/managers/RehabManager.h"
#include "rules/settings/Addresses.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "services/analytics/ConversionValueEncoder.h"
#include "shell/DataLoader.h"
#include "shop/offers/ValuePackManager.h"
#include "story/StoryManager.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/game/Game.h"

namespace ThornwakeIsland
{

using namespace Engine;

static Camera* AddCamera(Node& root, const char* name, bool isOn)
{
    Camera& camera = PixelArtCamera::AddTo(root, name);
    camera.SetEnabled(isOn);
    return &camera;
}

Node& IslandScreen::AddCanvas(Node& root, const char* name, Camera* camera, int order)
{
    Node& node = root.AddChild(name);
    node.Stretch();
    Canvas& canvas = node.Add<Canvas>();
    canvas.View = camera;
    canvas.Order = order;
    return node;
}

static void AddManagers(Node& root)
{
    Node& managers = root.AddChild("managers");
    managers.Add<Logic::BuildManager>();
    managers.Add<Logic::ExploreManager>();
    managers.Add<Logic::ForageManager>();
    managers.Add<Logic::RehabManager>();
    managers.Add<Logic::LaborManager>();
    managers.Add<StoryManager>();
    managers.Add<PirateManager>();
    managers.Add<ValuePackManager>();
    managers.Add<HuntManager>();
    managers.Add<ConversionValueEncoder>();
    managers.Add<LocalizationManager>().ApiUrl = Addresses::LanguageUpdates;
}

void BuildGameScene(Scene& scene)
{
    RegisterTemplates();
    Node& root = scene.Add("island");
    root.AddChild("data loader").Add<DataLoader>();
    Game& game = root.AddChild("game").Add<GameController>();
    AddManagers(root);

    using namespace IslandScreen;
    Cameras cameras{
        .Main = AddCamera(root, "main camera", true),
        .Map = AddCamera(root, "map camera", false),
        .Build = AddCamera(root, "build camera", false),
    };
    Node& camp = AddCamp(root, cameras);
    AddHud(root, cameras, game, camp);
    AddSides(root, cameras);
    AddMap(root, cameras);
    AddBuild(root, cameras);
    AddPeople(root, cameras);
    AddShop(root, cameras);
    AddNewcomers(root, cameras);
    AddTutorial(root, cameras);
    AddOverlays(root, cameras);
    if (DeveloperTools::AreOffered) AddTools(root, cameras);

    game.mainCamera = cameras.Main;
    game.dialogCanvas = root.GetBelow<DialogCanvas>();
}

}
