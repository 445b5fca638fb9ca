#include "scenes/shop/Boosters.h"

#include "engine/core/Pool.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "island/camp/CampView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/Stats.h"
#include "scenes/templates/Widgets.h"
#include "shop/rewards/BottlePopupView.h"
#include "shop/rewards/Bubble.h"
#include "shop/rewards/RewardButton.h"
#include "shop/rewards/SteamEnginePopupView.h"
#include "shop/rewards/TimeMashineView.h"
#include "ui/messages/PopupManagerView.h"
#include "ui/stats/TimeStatView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- In the camp ----

// The place is that on the picture of the camp.
static Node& Put(Node& island, const char* name, const char* picture, Vec2 place)
{
    Node& node = FromTopLeft(island.AddChild(name), place);
    node.SetSize(Picture(node, picture).Size());
    return node;
}

// Its bubbles can be tapped as well.
static Button& Tap(Node& node)
{
    return Heard(node.Add<Button>());
}

static Node& AddBubble(Node& node, const char* icon)
{
    Node& bubble = node.AddChild("bubble");
    bubble.SetAnchors({0.5f, 1}, {0.5f, 1});
    bubble.SetPivot({0.5f, 0});
    bubble.SetSize({26, 28});
    bubble.Add<Graphic>(); // also taken where it was a moment ago
    Node& face = bubble.AddChild("face");
    face.SetPivot(bubble.Pivot());
    face.SetPosition({0, -14});
    face.SetSize(bubble.Size());
    Piece(face, "tag", {0, 3}, {26, 22});
    Picture(face, "tag_point", {0, -10});
    Picture(face, icon, {0, 3});
    bubble.Add<Bubble>().face = &face;
    return bubble;
}

static TimeStatView& AddTimeLeft(Node& engine)
{
    Node& slot = Piece(engine, "slot", {0, -38}, {46, 18});
    TimeStatView& view = slot.Add<TimeStatView>();
    view.iconImage = Picture(slot, "clock_1", {-14, 1}).Get<Image>();
    for (const char* tick : {"clock_1", "clock_2", "clock_3", "clock_4"}) view.clockImages.push_back(Sprites::Get(tick));
    view.statText = &Words(slot, "", {7, 2}, {28, 12}, Cream, 9);
    AddTimeLine(slot, view, 17, 4, 3);
    return view;
}

static void AddSteamEngine(Node& island, CampView& camp)
{
    Clip::Make("engine cold", 1).Picture("steam_engine", {{0, "steam_engine"}});
    Clip::Make("engine hisses", 1, true).Picture("steam_engine", {{0, "steam_engine_hiss"}, {0.5f, "steam_engine"}});
    Clip::Make("engine runs", 0.6f, true)
        .Picture("steam_engine", {{0, "steam_engine_1"}, {0.15f, "steam_engine_2"}, {0.3f, "steam_engine_3"}, {0.45f, "steam_engine_4"}});

    Node& node = Put(island, "steam engine", "steam_engine", {317, 712});
    TimeMashineView& engine = node.Add<TimeMashineView>();
    engine.anim = &node.Add<ClipPlayer>();
    engine.timeStatView = &AddTimeLeft(node);
    engine.bubbleFree = &AddBubble(node, "icons_clock");
    engine.bubbleAds = &AddBubble(node, "postcard_small");
    engine.bubbleGems = &AddBubble(node, "icons_diamond");
    Tap(node).Clicked.Add(&engine, &TimeMashineView::OnClick);
    camp.steamEngine = &node;
}

static void AddPackage(Node& island, CampView& camp)
{
    Node& node = Put(island, "package", "package", {167, 500});
    RewardButton& reward = node.Add<RewardButton>();
    reward.button = node.Find("package");
    reward.bubble = &AddBubble(node, "icons_parcel");
    reward.icon = reward.bubble->Find("face/icons_parcel")->Get<Image>();
    reward.iconGems = Sprites::Get("icons_parcel");
    reward.iconSocks = Sprites::Get("icons_parcel_xmas");
    Tap(node).Clicked.Add(&reward, &RewardButton::OnClick);
    AddGate(node, "reward");
    camp.package = &reward;
}

static void AddBottle(Node& canvas, CampView& camp)
{
    Clip::Make("bottle bobs", 1.4f, true).Picture("bottle_1", {{0, "bottle_1"}, {0.7f, "bottle_2"}});
    Node& node = canvas.AddChild("bottle");
    node.SetAnchors({1, 0}, {1, 0});
    node.SetSize({0, 0});
    RewardBottle& reward = node.Add<RewardBottle>();
    reward.bottle = &node.AddChild("afloat");
    reward.bottle->SetPivot({0, 1});
    reward.bottle->SetPosition({0, 34});
    reward.bottle->SetSize(Picture(*reward.bottle, "bottle_1").Size());
    reward.bottle->Add<ClipPlayer>().Play("bottle bobs");
    Node& bubble = AddBubble(*reward.bottle, "icons_labour");
    bubble.SetPosition({0, -12}); // on a small phone the engine shows its time right above
    bubble.Get<Bubble>()->pause = 7;
    Tap(*reward.bottle).Clicked.Add(&reward, &RewardBottle::OnClick);
    camp.bottle = &node;
}

void AddBoosters(Node& canvas, Node& island, CampView& camp)
{
    AddSteamEngine(island, camp);
    AddPackage(island, camp);
    AddBottle(canvas, camp);
}

// ---- Their popups ----

static Node& FillPopup(Node& node, PopupView& popup, const char* picture, int title, int text)
{
    node.Stretch();
    popup.closeButton = &Heard(FillPanel(node, 0));
    Node& body = *node.Find("body");
    Words(body, title, {0, 84}, {190, 18}, Ink, 13);
    Picture(body, picture, {0, 45});
    Words(body, text, {0, -9}, {200, 62}, Claret);
    return body;
}

static void BuildBottlePopup(Node& node)
{
    constexpr int MessageInABottle = 42810, HalfTheWork = 42811, ReadIt = 42812;
    BottlePopupView& popup = node.Add<BottlePopupView>();
    Node& body = FillPopup(node, popup, "bottle", MessageInABottle, HalfTheWork);
    Key(body, "read", ReadIt, {0, -70}, {130, 34}).Clicked.Add(&popup, &BottlePopupView::OnClick);
}

static void BuildSteamEnginePopup(Node& node)
{
    constexpr int SteamEngine = 42813, TakesTheWaiting = 42814, AnHour = 42815, TenMinutes = 42816;
    SteamEnginePopupView& popup = node.Add<SteamEnginePopupView>();
    Node& body = FillPopup(node, popup, "steam_engine", SteamEngine, TakesTheWaiting);
    popup.watchAddButton = &Key(body, "postcard", 0, {-52, -66}, {98, 46});
    popup.watchAddButton->Clicked.Add(&popup, &SteamEnginePopupView::OnWatchAd);
    Words(*popup.watchAddButton->Object, TenMinutes, {0, 11}, {88, 13});
    Picture(*popup.watchAddButton->Object, "postcard_small", {0, -8});

    Button& buy = Key(body, "gems", 0, {52, -66}, {98, 46}, "button_gem");
    buy.Clicked.Add(&popup, &SteamEnginePopupView::OnBuy);
    Words(*buy.Object, AnHour, {0, 11}, {88, 13}, Cream);
    popup.textButton = &Words(*buy.Object, "", {0, -8}, {88, 20}, Cream);
}

static void RegisterBoosters()
{
    Pool::Named("views").Register("BottlePopupView", &BuildBottlePopup);
    Pool::Named("views").Register("SteamEnginePopupView", &BuildSteamEnginePopup);
}

// A booster for a popup of the gallery, where there is no camp.
template<class Booster> static Booster* Spare(Node& screen)
{
    Node& node = screen.AddChild("booster");
    node.SetActive(false);
    return &node.Add<Booster>();
}

static void ShowBottle(Node& screen)
{
    BottlePopupView::CreatePopupBottle(Spare<RewardBottle>(screen));
}

static void ShowEngine(Node& screen)
{
    SteamEnginePopupView::CreatePopupSteamEngine(Spare<TimeMashineView>(screen));
}

extern const Exhibit Boosters{.Register = &RegisterBoosters,
                              .Pages = {{"BottlePopupView", &ShowBottle}, {"SteamEnginePopupView", &ShowEngine}}};

}
