#include "scenes/events/Isles.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "events/isles/DamselIsleView.h"
#include "events/isles/DamselManager.h"
#include "events/isles/DamselTimer.h"
#include "events/isles/GrindManager.h"
#include "events/isles/MechIslandManager.h"
#include "events/isles/TempleIsleView.h"
#include "events/isles/TempleManager.h"
#include "events/isles/TempleRewardButton.h"
#include "scenes/Subjects.h"
#include "scenes/events/Signs.h"
#include "scenes/templates/Map.h"
#include "scenes/templates/Pieces.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void PutOnMap(Node& isle, Vec2 place, Vec2 size)
{
    isle.SetAnchors({0, 1}, {0, 1});
    isle.SetPosition(place);
    isle.SetSize(size);
}

// A part of an isle, with the picture that it has in the end.
static GlowPiece& AddGlowPiece(Node& isle, const char* picture, Vec2 place, const char* before = nullptr)
{
    Node& node = Picture(isle, picture, place);
    GlowPiece& part = node.Add<GlowPiece>();
    part.image = node.Get<Image>();
    part.image->CatchesInput = false;
    part.after = Sprites::Get(picture);
    part.before = before ? Sprites::Get(before) : part.after;
    return part;
}

// ---- The damsel's ----

static void BuildDamselIsle(Node& node)
{
    struct Part
    {
        const char *Built, *Planned;
        Vec2 Place;
    };
    static constexpr Part Tower[] = {
        {"isle_damsel_1", "isle_damsel_1_plan", {-35, -14}}, {"isle_damsel_2", "isle_damsel_2_plan", {6, -6}},
        {"isle_damsel_3", "isle_damsel_3_plan", {47, -6}},   {"isle_damsel_4", "isle_damsel_4_plan", {44, 23}},
        {"isle_damsel_5", "isle_damsel_5_plan", {-21, 28}},  {"isle_damsel_6", "isle_damsel_6_plan", {16, 35}},
        {"isle_damsel_7", "isle_damsel_7_plan", {16, 69}},
    };
    PutOnMap(node, {276 + 110, -656 - 94}, {220, 188});
    DamselIsleView& isle = node.Add<DamselIsleView>();
    isle.castle = &AddGlowPiece(node, "isle_damsel_castle", {});
    for (size_t i = 0; i < isle.castleChunks.size(); ++i)
        isle.castleChunks[i] = &AddGlowPiece(node, Tower[i].Built, Tower[i].Place, Tower[i].Planned);
    isle.castleCover = Picture(node, "isle_damsel_cover").Get<Image>();
    isle.castleCover->CatchesInput = false;
}

static Node& AddDamselTimer(Node& map)
{
    Node& node = map.AddChild("damsel timer");
    node.SetAnchors({0, 1}, {0, 1});
    node.SetPosition({386, -630});
    FillSign(node.Add<DamselTimer>());
    return node;
}

// ---- The temple ----

// Fingers find it also where the marker of a place reaches as far as here.
static TempleRewardButton& AddPool(Node& isle, const char* name, Vec2 place)
{
    constexpr int Collect = 343;
    Node& node = isle.AddChild(name);
    node.SetPosition(place);
    node.SetSize({60, 50});
    node.Add<Canvas>().Order = AboveMarkers;
    TempleRewardButton& pool = node.Add<TempleRewardButton>();
    Node& water = Picture(node, "isle_temple_pool", {0, 6});
    pool.collectButton = &Heard(water.Add<Button>());
    pool.collectButton->Picture = water.Get<Image>();
    Words(Piece(water, "tag", {0, 22}, {46, 14}), Collect, {0, 0}, {42, 12}, Ink, 8);
    Node& room = Bar(node, {0, -19}, {62, 13});
    pool.barBack = room.Parent();
    pool.bar = Fill(room, "general_bar_blue").Object;
    pool.amountText = &Words(*pool.barBack, "", {0, 0}, {58, 12}, Cream, 8);
    pool.goOnlineText = &Words(Piece(node, "slot", {0, 0}, {62, 20}), "", {0, 0}, {56, 18}, Cream, 8);
    pool.goOnlineText->Object->Parent()->SetActive(false);
    node.SetActive(false);
    return pool;
}

static void BuildTempleIsle(Node& node)
{
    // The heaps lie in the order 5, 4, 3, 2, 1, the first one in front.
    struct Heap
    {
        const char* Name;
        Vec2 Place;
    };
    static constexpr Heap Heaps[] = {{"isle_temple_heap_1", {3, -30}},
                                     {"isle_temple_heap_2", {-34, -14}},
                                     {"isle_temple_heap_3", {-31, 25}},
                                     {"isle_temple_heap_4", {36, 5}},
                                     {"isle_temple_heap_5", {37, 35}}};
    PutOnMap(node, {1348 + 87, -460 - 90}, {174, 180});
    node.Add<Graphic>();
    TempleIsleView& isle = node.Add<TempleIsleView>();
    for (size_t i = isle.templeChunks.size(); i-- > 0;) isle.templeChunks[i] = &AddGlowPiece(node, Heaps[i].Name, Heaps[i].Place);
    isle.rewardButtons = {&AddPool(node, "pool beside the pier", {94, -152}), &AddPool(node, "pool before the gate", {-135, 2}),
                          &AddPool(node, "pool on the stairs", {57, -91})};
    isle.overgrown = &AddGlowPiece(node, "isle_temple_umbrellas", {0, -6});
    isle.templeWaterCover = Picture(node, "isle_temple_cover").Get<Image>();
    isle.templeWaterCover->CatchesInput = false;
    isle.target = &node.AddChild("target");
    isle.hand = &Picture(*isle.target, "garden_hand", {6, -8});
    isle.hand->Get<Image>()->CatchesInput = false;
    node.Add<Button>().Clicked.Add(&isle, [] { TempleManager::instance->OnIsleClick(); });
}

// ---- All of them ----

std::vector<Node*> AddIsles(Node& map)
{
    Node& managers = map.AddChild("isles");
    MechIslandManager& machines = managers.Add<MechIslandManager>();
    machines.mapNormal = Sprites::Get("isle_clockwork");
    machines.mapCrater = Sprites::Get("isle_clockwork_crater");

    DamselManager& damsel = managers.Add<DamselManager>();
    damsel.map = &map;
    damsel.buildIsle = &BuildDamselIsle;
    TempleManager& temple = managers.Add<TempleManager>();
    temple.map = &map;
    temple.buildIsle = &BuildTempleIsle;
    managers.Add<GrindManager>();
    return {&AddDamselTimer(map)};
}

// ---- In the gallery: half a tower, and a temple with two heaps less ----

static void ShowIsles(Node& screen)
{
    Node& damsel = screen.AddChild("damsel isle", &BuildDamselIsle);
    damsel.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    damsel.SetPosition({0, 130});
    damsel.Get<DamselIsleView>()->Init(5);

    Node& temple = screen.AddChild("temple isle", &BuildTempleIsle);
    temple.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    temple.SetPosition({0, -70});
    TempleIsleView& view = *temple.Get<TempleIsleView>();
    view.Init(1, true);
    view.ActivateProduction(Logic::TempleData::AllPools);
    view.ShowHand(true);
}

extern const Exhibit IslePages{.Pages = {{"DamselIsleView TempleIsleView", &ShowIsles}}};

}
