#include "scenes/StoriesScene.h"

#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/store/Collection.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/managers/LaborManager.h"
#include "save/SaveLoad.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Fight.h"
#include "scenes/templates/Logbook.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "shell/game/Game.h"
#include "shell/start/DataLoader.h"
#include "story/StoryManager.h"
#include "ui/effects/PixelArtCamera.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;
using Data::Collection;

namespace
{

// The stories that the island begins with, and where they happen.
struct Entry
{
    const char* Story;
    const char* Place;
};
constexpr Entry Shelf[] = {
    {"story_first_morning", "explore_beach"},
    {"story_man_in_the_barrel", "explore_beach"},
    {"story_ridge_slip", "explore_ridge"},
    {"story_second_delivery", "explore_palms"},
    {"story_larder_badger", "explore_palms"},
    {"story_ambrose_is_fine", "explore_meadow"},
    {"story_pelmar_garden_unlock", "explore_meadow"},
    {"story_toll_crab", "explore_reef"},
    {"story_better_accounts", "explore_refuge"},
    {"story_lamp_lit", "build_lighthouse"},
};

// Installs the game when everything stands, and hands out the stories.
class StoryShelf : public Component
{
public:
    DataLoader* loader = nullptr;
    Game* game = nullptr;

    void OnStart() override
    {
        loader->Load();
        game->Begin();
    }

    // To three who are well, with a full store. Everybody has come to the island by now: opponents go by how many there are.
    static void Tell(const Entry& entry)
    {
        for (auto* person : Collection::GetGroup<Data::Person>("person"))
        {
            if (Logic::PersonExtension::IsVanilla(person) && Logic::LockExtension::IsSealed(person)) Logic::LockExtension::Unlock(person);
            person->Energy->RawCurrent = person->Energy->Max;
        }
        for (auto* resource : Collection::GetGroup<Data::Resource>("resource"))
            resource->Amount->RawCurrent = std::max(resource->Amount->RawCurrent, 100.f);
        StoryManager::People party;
        for (const char* id : {"person_adam", "person_robert", "person_oliver"}) party.push_back(Collection::GetObject<Data::Person>(id));
        StoryManager::CreateStory(entry.Story, Collection::GetObject<Data::Location>(entry.Place), party);
    }
};

void AddShelf(Node& root)
{
    for (float y = 156; const Entry& entry : Shelf)
    {
        Node& node = Piece(root, "button", {0, y}, {220, 28});
        node.Name = entry.Story;
        Words(node, entry.Story, {0, 1}, {200, 18});
        Button& button = node.Add<Button>();
        button.Picture = node.Get<Image>();
        button.Clicked.Add(&button, [&entry] { StoryShelf::Tell(entry); });
        y -= 34;
    }
}

}

void BuildStoriesScene(Scene& scene)
{
    Collection::Init();
    Collection::AddIcons();
    SaveLoadConfig saves;
    saves.Prefix = "stories"; // apart from the island's
    saves.Folder = "autosave";
    saves.KeepMax = 1;
    Collection::SaveLoad().Init(saves);
    RegisterStats();
    RegisterWidgets();
    RegisterPeople();

    Node& root = scene.Add("stories");
    StoryShelf& shelf = root.Add<StoryShelf>();
    shelf.loader = &root.Add<DataLoader>();
    shelf.loader->SetEnabled(false); // it would wait for the loading screen
    root.Add<Logic::LaborManager>();
    root.Add<StoryManager>();

    Game& game = root.Add<Game>();
    shelf.game = &game;
    game.main = &root;
    game.mainCamera = &root.AddChild("camera").Add<Camera>();
    game.mainCamera->Object->Add<PixelArtCamera>().camera = game.mainCamera;

    Node& sky = root.AddChild("sky");
    sky.Stretch();
    sky.Add<Image>().Color = Tide;
    Node& island = Picture(root, "camp");
    island.SetAnchors({0.5f, 0}, {0.5f, 0});
    island.SetPivot({0.5f, 0});
    AddResourceBar(root);
    AddShelf(root);
    AddEffects(root);
    game.dialogCanvas = &AddDialogs(root);
    AddLogbook(*game.dialogCanvas);
    AddFight(*game.dialogCanvas);
}

}
