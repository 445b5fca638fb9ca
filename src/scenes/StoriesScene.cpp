#include "scenes/StoriesScene.h"

#include "content/records/game/CookBook.h"
#include "content/records/items/Item.h"
#include "content/records/people/Person.h"
#include "content/records/places/Location.h"
#include "content/records/recipes/Want.h"
#include "content/store/Collection.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "game/GameController.h"
#include "rules/helpers/LockExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "rules/installation/Installation.h"
#include "rules/managers/LaborManager.h"
#include "save/SaveLoad.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Buildings.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Effects.h"
#include "scenes/templates/Fight.h"
#include "scenes/templates/Logbook.h"
#include "scenes/templates/People.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "shell/DataLoader.h"
#include "story/StoryManager.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/game/Game.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Logic;
using namespace Pieces;
using Data::Collection;
using Data::Installation;

namespace
{

// The place where the island tells a story: that of the want that begins it. Null for a story that begins by itself.
Data::Location* PlaceOf(const Data::Recipe& story)
{
    const Data::CookBook& content = *Collection::CookBook();
    for (const auto& [number, want] : content.Wants)
    {
        if (want->Content.Value().find('"' + story.Id.Value() + '"') == std::string::npos) continue;
        for (const Text& trigger : content.ReverseTriggers.Get(number))
            if (auto* place = Collection::GetObject<Data::Location>(trigger)) return place;
    }
    return nullptr;
}

// Tells a story to three people who are well, with at least 100 of each resource in the store.
void Tell(const Data::Recipe& story)
{
    int ashore = 0; // as many people as in the first weeks: opponents are as tough as all of them together
    for (auto* person : Collection::GetGroup<Data::Person>("person"))
    {
        if (PersonExtension::IsVanilla(person) && ++ashore <= 8 && LockExtension::IsSealed(person)) LockExtension::Unlock(person);
        person->Energy->RawCurrent = person->Energy->Max;
    }
    for (auto* resource : Collection::GetGroup<Data::Resource>("resource"))
        resource->Amount->RawCurrent = std::max(resource->Amount->RawCurrent, 100.f);
    StoryManager::People party;
    for (const char* id : {"person_adam", "person_robert", "person_oliver"}) party.push_back(Collection::GetObject<Data::Person>(id));
    StoryManager::CreateStory(story.Id, PlaceOf(story), party);
}

// Installs the game when everything stands, and hands out its stories.
class StoryShelf : public Component
{
public:
    DataLoader* loader = nullptr;
    Game* game = nullptr;
    ScrollView* list = nullptr;

    void OnStart() override
    {
        loader->Load();
        game->Begin();
        for (const auto& [id, recipe] : Collection::CookBook()->Recipes)
            if (recipe->Group == "story") AddStory(*recipe);
    }

private:
    void AddStory(const Data::Recipe& story)
    {
        list->Content->AddChild(story.Id.Value(),
                                [&](Node& node)
                                {
                                    node.SetSize({0, 28});
                                    Image* ground = Piece(node, "button", {}, {}).Get<Image>();
                                    ground->Object->Stretch();
                                    Words(node, story.Id.Value(), {0, 1}, {200, 18});
                                    Button& button = node.Add<Button>();
                                    button.Picture = ground;
                                    button.Clicked.Add(&button, [id = story.Id.Value()] { Tell(*Collection::CookBook()->GetRecipe(id)); });
                                });
    }
};

}

void BuildStoriesScene(Scene& scene)
{
    Installation::Init();
    Collection::AddIcons();
    SaveLoadConfig saves;
    saves.Prefix = "stories"; // apart from the island's
    saves.Folder = "autosave";
    saves.KeepMax = 1;
    Installation::SaveLoad().Init(saves);
    RegisterTemplates();

    Node& root = scene.Add("stories");
    StoryShelf& shelf = root.Add<StoryShelf>();
    shelf.loader = &root.Add<DataLoader>();
    shelf.loader->SetEnabled(false); // it would wait for the loading screen
    root.Add<LaborManager>();
    root.Add<StoryManager>();

    Game& game = root.Add<GameController>();
    shelf.game = &game;
    game.main = &root;
    game.mainCamera = &PixelArtCamera::AddTo(root);

    AddCampPicture(root);
    AddResourceBar(root);
    shelf.list = &Scroll(root, {0, 0}, {220, 400}, 6);
    AddEffects(root);
    game.dialogCanvas = &AddDialogs(root);
    AddLogbook(*game.dialogCanvas);
    AddFight(*game.dialogCanvas);
}

}
