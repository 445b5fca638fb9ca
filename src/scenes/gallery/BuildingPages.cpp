/*
 * Puts building views on three gallery pages: cards, the dial and the camp. Cards and camp items
 * are spawned from the "views" pool and then given their models, while the dial needs a manager, a
 * camera and canvases around it first. The pages work on the records in Collection themselves,
 * setting a flag or unlocking them, instead of on samples of their own.
 */
#include "content/records/places/Camp.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "engine/draw/Camera.h"
#include "island/build/BuildDialView.h"
#include "island/camp/CampItemView.h"
#include "rules/buffs/BuffHelper.h"
#include "rules/managers/BuildManager.h"
#include "scenes/Subjects.h"
#include "scenes/island/Canvases.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::Collection;

static void ShowCamp(Node& screen)
{
    Node& camp = screen.AddChild("camp");
    // Anchor and pivot are the same point, the middle of the edge where y is 0, so the camp rests
    // on that edge of the screen at whatever size the screen has.
    camp.SetAnchors({0.5f, 0}, {0.5f, 0});
    camp.SetPivot({0.5f, 0});
    camp.SetSize({320, 416});
    for (const auto& [number, plot] : Collection::CookBook()->Camp->Slots)
    {
        auto* view = Pool::Named("views").Spawn<CampItemView>("CampItemView", &camp);
        view->SetModel(Collection::GetObject<Data::Build>(plot->Id));
        view->Place(*plot, true);
    }
}

// A building with a price, one that is described, one with parts, and a potion.
static void ShowCards(Node& screen)
{
    // Captured by reference and lowered by 126 after each card, so the three cards stand at 190,
    // 64 and -62.
    float y = 190;
    auto show = [&](Data::Build* build)
    {
        auto* card = Pool::Named("views").Spawn<BuildView>("BuildView", &screen);
        card->Object->SetPosition({0, y});
        card->Init();
        card->SetModel(build);
        card->SetSeen(true);
        y -= 126;
    };
    // Has to be set before the loop below hands this building to its card.
    Collection::GetObject<Data::Build>("build_woodyard")->Question = true;
    for (const char* id : {"build_woodyard", "build_lighthouse"}) show(Collection::GetObject<Data::Build>(id));
    show(Logic::BuffHelper::CreateHealBuild(Logic::BuffHelper::HealType::PotionThree));
    Pool::Named("views").Spawn("Separator", &screen)->SetPosition({0, 198});
}

// The dial, open on everything that the island has to build.
static void ShowDial(Node& screen)
{
    for (auto* build : Collection::GetGroup<Data::Build>("build")) Logic::LockExtension::Unlock(build);
    screen.Add<Logic::BuildManager>().Load();
    Camera& camera = PixelArtCamera::AddTo(screen, "build camera");
    IslandScreen::AddCanvas(screen, "resource canvas", nullptr, 2);
    IslandScreen::AddBuild(screen, {.Main = Camera::Main(), .Map = nullptr, .Build = &camera});
    // The result of Find is dereferenced at once, so the dial must exist by now; keep this after
    // AddBuild.
    BuildDialView& dial = *GameMember::Find<BuildDialView>();
    dial.Init();
    dial.Load();
    dial.Open();
}

// A const at namespace scope is private to its file by default; extern lets other files refer to
// it.
extern const Exhibit BuildingPages{.Pages = {
                                       {"BuildView Separator", &ShowCards},
                                       {"BuildDialView", &ShowDial},
                                       {"CampItemView", &ShowCamp},
                                   }};

}
