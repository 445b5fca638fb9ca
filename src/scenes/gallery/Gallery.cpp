#include "scenes/gallery/Gallery.h"

#include "content/language/Localization.h"
#include "content/store/Collection.h"
#include "engine/core/Scenes.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Button.h"
#include "engine/input/Keys.h"
#include "rules/installation/Installation.h"
#include "rules/shop/ShopManager.h"
#include "save/SaveLoad.h"
#include "scenes/templates/Buildings.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Effects.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/dialogs/GameNavigation.h"

#include <fmt/format.h>
#include <stdexcept>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;
using Data::Installation;

void Gallery::OnCreate()
{
    pages = GalleryPages();
    Turn(0);
}

void Gallery::Turn(size_t page)
{
    if (screen) screen->Destroy();
    GameNavigation::Unload();
    shown = page;
    title->SetText(fmt::format("{} / {}  {}  {}", page + 1, pages.size(), Localization::CurrentCode(), pages[page].Name));
    screen = Object->AddChild("page",
                              [](Node& node)
                              {
                                  node.Stretch();
                                  AddDialogs(node);
                                  AddEffects(node);
                              });
    pages[page].Show(*screen);
}

void Gallery::Turn(std::string_view name)
{
    auto page = std::ranges::find_if(pages, [=](const Page& page) { return std::string_view(page.Name).starts_with(name); });
    if (page == pages.end()) throw std::runtime_error("the gallery has no page " + std::string(name));
    Turn(size_t(page - pages.begin()));
}

void Gallery::OnFrame()
{
    if (Keys::WentDown(Key::Back)) GameNavigation::Back();
}

void Gallery::NextLanguage()
{
    auto present = std::ranges::find(Localization::Languages, Localization::CurrentCode(), &Localization::Language::Code);
    Localization::SetLanguage(present == Localization::Languages.end() || ++present == Localization::Languages.end() ? "en"
                                                                                                                     : present->Code);
    Turn(shown);
}

// A new game on the island that ships.
static void InstallGame()
{
    Installation::Init();
    Installation::OpenHeap();
    Installation::SetCookBook(Installation::SaveLoad().DeserializeCookBook(Assets::Text("content/CookBookData")));
    Data::GameData* game = Installation::CreateGameData();
    Installation::AfterDeserialize(game);
    Installation::SetGameData(game);
    ShopManager::Load();
    Collection::AddIcons();
}

void BuildGalleryScene(Scene& scene)
{
    InstallGame();
    RegisterTemplates();

    Node& root = scene.Add("gallery");
    PixelArtCamera::AddTo(root);
    AddCampPicture(root);

    Gallery& gallery = root.Add<Gallery>();
    Node& foot = root.AddChild("foot");
    foot.SetAnchors({0.5f, 0}, {0.5f, 0});
    foot.SetPosition({0, 11});
    foot.Add<Canvas>().Layer = SortLayer::Top;
    Pieces::Piece(foot, "slot", {-12, 0}, {200, 18});
    gallery.title = &Pieces::Words(foot, "", {-12, 0}, {190, 12}, Pieces::Cream, 8);
    gallery.title->Wrap = false;
    gallery.title->TooLong = Overflow::Dots;
    auto key = [&](const char* name, const char* sign, float x, void (Gallery::*act)())
    {
        Node& node = Pieces::Piece(foot, "slot", {x, 0}, {22, 18});
        node.Name = name;
        Pieces::Words(node, sign, {}, {20, 16}, Pieces::Cream);
        node.Add<Button>().Clicked.Add(&gallery, act);
    };
    key("back", "<", -125, &Gallery::TurnBack);
    key("language", "ab", 101, &Gallery::NextLanguage);
    key("on", ">", 125, &Gallery::TurnOn);
}

}
