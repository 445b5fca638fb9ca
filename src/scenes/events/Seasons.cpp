#include "scenes/events/Seasons.h"

#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/layout/VerticalLayout.h"
#include "events/seasons/CampSeasons.h"
#include "events/seasons/LiveEventManager.h"
#include "events/seasons/MapSeasons.h"
#include "events/seasons/SeasonCountdown.h"
#include "events/seasons/SeasonTimer.h"
#include "events/seasons/ShipInBay.h"
#include "events/seasons/WinterRewardView.h"
#include "events/seasons/WinterRewardViewItem.h"
#include "events/seasons/XmasButton.h"
#include "events/seasons/XmasRewardView.h"
#include "island/camp/CampView.h"
#include "island/map/ExploreMapView.h"
#include "island/map/MapImageView.h"
#include "rules/events/LiveEvents.h"
#include "scenes/Subjects.h"
#include "scenes/events/Signs.h"
#include "scenes/templates/Dialogs.h"
#include "scenes/templates/People.h"
#include "shop/packs/CardPackXmasView.h"
#include "shop/tiles/CharacterTile.h"
#include "ui/messages/ToastView.h"
#include "ui/motion/FrameAnimation.h"
#include "ui/people/SkillListView.h"
#include "ui/text/DisplayUtil.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;
namespace LiveEvents = Logic::LiveEvents;

// Lays a picture on another one, where it catches no touches.
static Node& Lay(Node& picture, const char* name, Vec2 place)
{
    Node& node = FromTopLeft(Picture(picture, name), place);
    node.Get<Image>()->CatchesInput = false;
    return node;
}

// Shows these pictures one after the other.
static Node& Play(Node& node, std::initializer_list<const char*> pictures, float fps)
{
    FrameAnimation::On(node, pictures, fps);
    return node;
}

// ---- The camp ----

static void AddFir(Node& island)
{
    Node& fir = Lay(island, "camp_fir", {256, 510});
    XmasButton& button = fir.Add<XmasButton>();
    button.AnimationTarget = &fir;
    fir.Get<Image>()->CatchesInput = true;
    Heard(fir.Add<Button>()).Clicked.Add(&button, &XmasButton::ShowInfo);
}

// Drifts to and fro, half see-through.
static Node& AddMist(Node& island, Vec2 place)
{
    Node& drift = island.AddChild("mist");
    drift.SetAnchors({0, 1}, {0, 1});
    drift.SetSize({0, 0});
    Lay(drift, "halloween_mist", place).Get<Image>()->Color.A = 0.55f;
    Clip::Make("mist drifts", 60, true).Place("", {{0, {0, 0}}, {30, {30, 0}, Ease::InOutSine}, {60, {0, 0}, Ease::InOutSine}});
    drift.Add<ClipPlayer>().Play("mist drifts");
    return drift;
}

static Node& AddSnow(Node& island)
{
    Node& snow = Play(Lay(island, "snow_1", {}), {"snow_1", "snow_2", "snow_3", "snow_4"}, 4);
    snow.SetSize({450, 840});
    snow.Get<Image>()->Kind = ImageKind::Tiled;
    return snow;
}

// The mail ship, with as much of the bay as she needs, and the trees behind which she leaves it.
static ShipInBay& AddShipInBay(Node& ground)
{
    constexpr Vec2 Place{160, 484}, Size{156, 108};
    Node& bay = FromTopLeft(ground.AddChild("bay"), Place);
    bay.SetSize(Size);
    bay.Add<RectMask>();
    bay.SetActive(false);
    ShipInBay& mooring = bay.Add<ShipInBay>();
    mooring.mooring = 37;
    mooring.away = Size.X;
    mooring.ship = &Play(Lay(bay, "camp_ship_1", {mooring.mooring, 12}), {"camp_ship_1", "camp_ship_2"}, 1.25f);
    Lay(bay, "camp_point", {99, 0});
    return mooring;
}

void AddCampSeasons(Node& island, CampView& camp)
{
    Node& ground = island.AddChild("seasons below");
    ground.Stretch();
    ground.ToBack();
    CampSeasons& seasons = ground.Add<CampSeasons>();
    seasons.package = camp.package;
    seasons.dresses[CampSeasons::Company] = {&Lay(island, "camp_company", {186, 706})};
    seasons.dresses[CampSeasons::Cup] = {&Lay(island, "camp_cup", {243, 750})};
    seasons.dresses[CampSeasons::Winter] = {&Lay(ground, "camp_winter", {0, 348}), &AddSnow(island)};
    seasons.ship = &AddShipInBay(ground);
    seasons.dresses[CampSeasons::Mail] = {&Lay(ground, "camp_mail", {163, 556})};
    AddFir(ground);
    seasons.dresses[CampSeasons::Valentines] = {&Lay(ground, "camp_hearts", {183, 540})};
    seasons.dresses[CampSeasons::Evening] = {&Lay(island, "camp_evening", {})};
    seasons.dresses[CampSeasons::Halloween] = {
        &Lay(island, "camp_pumpkin", {206, 611}),
        &Lay(island, "camp_pumpkin", {318, 637}),
        &Lay(island, "camp_pumpkin", {56, 758}),
        &Lay(island, "camp_pumpkin", {347, 766}),
        &Lay(island, "camp_queue_rope", {150, 780}),
        &Lay(island, "camp_queue_rope", {241, 780}),
        &Play(Lay(island, "halloween_lamps_1", {183, 540}), {"halloween_lamps_1", "halloween_lamps_2"}, 2.5f),
        &AddMist(island, {20, 600}),
        &AddMist(island, {200, 572})};
}

// ---- The map ----

static Node& AddSign(Node& map, const Logic::LiveEventTrigger& event, Vec2 place, std::function<void()> onInfo = nullptr)
{
    Node& node = map.AddChild(std::string(event.name) + " timer");
    node.SetAnchors({0, 1}, {0, 1});
    node.SetPosition(place * Vec2{1, -1});
    SeasonTimer& timer = node.Add<SeasonTimer>();
    timer.liveEvent = &event;
    FillSign(timer);
    if (!onInfo) return node;
    timer.onInfo = std::move(onInfo);
    timer.info = &Picture(*timer.track, "icons_question", {46, 17});
    Heard(timer.track->Add<Button>()).Clicked.Add(&timer, &SeasonTimer::ShowInfo);
    return node;
}

// Adds a figure to the map, which says something when it is tapped.
static Node& AddFigure(Node& map, std::initializer_list<const char*> pictures, Vec2 place, int words)
{
    Node& figure = Picture(map, *pictures.begin());
    figure.SetAnchors({0, 1}, {0, 1});
    figure.SetPosition(place * Vec2{1, -1});
    Play(figure, pictures, 1.25f);
    figure.Add<Button>().Clicked.Add(&figure, [words] { ToastView::AddToastMessage(DisplayUtil::ToUpper(Localization::Get(words))); });
    return figure;
}

// The Punctual, with a rope to the pier of Hindsight Bay.
static Node& AddShip(Node& map)
{
    Node& node = FromTopLeft(map.AddChild("ship"), {1546, 809});
    MapImageView& ship = node.Add<MapImageView>();
    ship.image = &node.Add<Image>();
    ship.image->CatchesInput = false;
    ship.SetSprite(Sprites::Get("camp_ship_1"));
    return node;
}

std::vector<Node*> AddMapSeasons(Node& map)
{
    constexpr int ItWaved = 582, DragonSleeps = 10494, RentsAreLow = 10495, DontClimb = 646;
    map.AddChild("seasons",
                 [&](Node& node)
                 {
                     node.Stretch();
                     node.Add<LiveEventManager>();
                     MapSeasons& seasons = node.Add<MapSeasons>();
                     seasons.monster = &AddFigure(node, {"map_colonel_1", "map_colonel_2"}, {1500, 1210}, ItWaved);
                     seasons.dragon = &AddFigure(node, {"map_dragon_1", "map_dragon_2"}, {1226, 1642}, DragonSleeps);
                     seasons.village = &AddFigure(node, {"map_village_1", "map_village_2"}, {1232, 1700}, RentsAreLow);
                     seasons.ship = &AddShip(node);
                     seasons.treeDress = Sprites::Get("map_tree_dress");

                     Node& tree = node.AddChild("tree");
                     tree.SetAnchors({0, 1}, {0, 1});
                     static constexpr Vec2 Foot{1050, 1600};
                     tree.SetPosition(Foot * Vec2{1, -1});
                     tree.SetSize({70, 90});
                     tree.Add<Graphic>();
                     auto warn = []
                     {
                         if (ExploreMapView* map = GameMember::Find<ExploreMapView>(); map && map->IsClear(Foot)) // not out of the fog
                             ToastView::AddToastMessage(DisplayUtil::ToUpper(Localization::Get(DontClimb)));
                     };
                     tree.Add<Button>().Clicked.Add(&tree, warn);
                 });
    auto onXmas = []
    {
        if (XmasRewardView::instance) XmasRewardView::instance->Show();
    };
    auto onWinter = []
    {
        if (WinterRewardView::instance) WinterRewardView::instance->Show();
    };
    return {&AddSign(map, LiveEvents::Halloween, {1390, 1222}), &AddSign(map, LiveEvents::Winter, {1230, 1584}, onWinter),
            &AddSign(map, LiveEvents::Xmas, {1050, 1664}, onXmas), &AddSign(map, LiveEvents::Valentines, {1136, 1178})};
}

// ---- Windows ----

static void AddCountdown(Node& parent, const Logic::LiveEventTrigger& event, Vec2 place, float width)
{
    Node& node = parent.AddChild("countdown");
    node.SetPosition(place);
    node.SetSize({width, 24});
    SeasonCountdown& countdown = node.Add<SeasonCountdown>();
    countdown.liveEvent = &event;
    countdown.holder = &node.AddChild("holder");
    countdown.holder->Stretch();
    countdown.time = &Words(*countdown.holder, "", {0, 5}, {width, 12}, Claret, 9);
    countdown.bar = Fill(Bar(*countdown.holder, {0, -6}, {width, 8}), "general_bar_yellow").Object;
}

static Label& AddStock(Node& parent, const char* icon, Vec2 place)
{
    Node& slot = Piece(parent, "slot", place, {56, 20});
    Picture(slot, icon, {-18, 0});
    return Words(slot, "", {8, 1}, {32, 14}, Cream);
}

static CharacterTile& AddElf(Node& body, const char* card, Vec2 place, Label*& gains)
{
    Node& node = Piece(body, card, place, {84, 136});
    CharacterTile& tile = node.Add<CharacterTile>();
    tile.characterContainer = &AddPortrait(node, {0, 8});
    gains = &Words(node, "", {-6, -57}, {40, 13}, Claret, 9);
    Picture(node, "soS", {22, -57});
    return tile;
}

static void AddXmas(DialogCanvas& canvas)
{
    constexpr int ChristmasStaff = 46040;
    XmasRewardView& view = AddWindow<XmasRewardView>(canvas, "christmas", ChristmasStaff, 260);
    view.swellsFrom = 0.01f;
    Node& body = Body(view);
    view.normalSockCount = &AddStock(body, "part_normal_sock", {-84, 145});
    view.goldenSockCount = &AddStock(body, "part_golden_sock", {-24, 145});
    AddCountdown(body, LiveEvents::Xmas, {62, 145}, 96);

    view.previous = &AddElf(body, "card", {-70, 60}, view.prevGainsText);
    view.previousCard = view.previous->Object;
    view.previous->personName = &Words(*view.previousCard, "", {}, {});
    view.previous->personName->Object->SetActive(false);
    view.previous->skillListView = &view.previousCard->Add<SkillListView>();
    view.current = &AddElf(body, "card_selected", {70, 60}, view.currGainsText);
    view.current->personName = &Words(body, "", {0, -34}, {216, 48}, Ink, 12);
    view.current->skillListView = &body.Add<SkillListView>();
    view.skills = &body.AddChild("skills");
    const char* icons[] = {"icons_explore", "icons_forage", "icons_build", "icons_fight"};
    for (size_t i = 0; i < view.skillTexts.size(); ++i)
    {
        const float y = 96 - 24 * float(i);
        Picture(*view.skills, icons[i], {-10, y});
        view.skillTexts[i] = &Words(*view.skills, "", {12, y}, {22, 14});
    }

    Button& buy = Key(body, "buy", 0, {0, -80}, {224, 38});
    buy.Clicked.Add(&view, &XmasRewardView::OnBuyClick);
    view.priceText = buy.Object->GetBelow<Label>();
    view.buyImage = buy.Object->Get<Image>();
    Button& pack = Key(body, "socks", 0, {0, -116}, {224, 28});
    pack.Clicked.Add(&view, &XmasRewardView::ShowBuyPack);
    view.packText = pack.Object->GetBelow<Label>();
    view.packImage = pack.Object->Get<Image>();
    view.leads = Sprites::Get("button");
    view.waits = Sprites::Get("card");
    view.timerDescription = &Words(body, "", {0, -146}, {220, 24}, Claret, 9);
}

static void BuildWinterReward(Node& node)
{
    node.SetSize({216, 90});
    WinterRewardViewItem& item = node.Add<WinterRewardViewItem>();
    item.mapIconBorder = Piece(node, "card", {}, {216, 90}).Get<Image>();
    item.borderOpen = Sprites::Get("card");
    item.borderCompleted = Sprites::Get("card_selected");
    item.borderLocked = Sprites::Get("button_disabled");
    Node& window = Inside(Piece(node, "well", {-64, 0}, {76, 76}), 3);
    Picture(window, "icons_question");
    Node& map = window.AddChild("map");
    map.SetSize({70, 70});
    item.mapIcon = &map.Add<RawImage>();

    item.title = &Words(node, "", {40, 28}, {116, 16}, Ink, 12);
    item.rewardIcon = Picture(node, "gems_handful", {40, -2}).Get<Image>();
    item.rewardCheck = &Picture(node, "icons_done", {66, -12});
    item.subtitle = &Words(node, "", {40, -31}, {116, 14}, Claret, 9);
}

static void AddWinter(DialogCanvas& canvas)
{
    constexpr int LongWeald = 34208, Pages[] = {34500, 34501};
    WinterRewardView& view = AddWindow<WinterRewardView>(canvas, "winter", LongWeald, 252);
    view.swellsFrom = 0.01f;
    Node& body = Body(view);
    Node& foot = body.AddChild("foot");
    foot.SetAnchors({0.5f, 0}, {0.5f, 0});
    const char* pictures[] = {"explore_ice_lake", "explore_weald"};
    for (Node*& page : view.pages) page = &body.AddChild("page");
    for (size_t i = 0; i < std::size(Pages); ++i)
    {
        Picture(*view.pages[i], pictures[i], {0, 76});
        Words(*view.pages[i], Pages[i], {0, -18}, {212, 74}, Claret);
    }
    view.holder = view.pages.back();
    view.holder->SetPosition({0, 44});
    view.holder->SetSize({216, 278});
    VerticalLayout& rows = view.holder->Add<VerticalLayout>();
    rows.Spacing = 4;

    Button& next = Key(foot, "next", 0, {0, 42}, {150, 38});
    Picture(*next.Object, "arrow_right");
    next.Clicked.Add(&view, &WinterRewardView::OnNextClick);
    Button& ok = Key(foot, "ok", Texts::Ok, {0, 42}, {150, 38});
    CloseWith(ok, view);
    view.nextButton = next.Object;
    view.okButton = ok.Object;
    AddCountdown(foot, LiveEvents::Winter, {0, 80}, 150);
}

// A card for each kind: golden, normal. Answers where their numbers go.
static std::array<Label*, 2> AddSocks(Node& parent, Vec2 place)
{
    std::array<Label*, 2> texts{};
    const char* socks[] = {"icons_sockb_2", "icons_sockb"};
    for (size_t i = 0; i < texts.size(); ++i)
    {
        Node& card = Piece(parent, "card", place + Vec2{i ? 42.0f : -42.0f, 0}, {78, 92});
        Picture(card, socks[i], {0, 14});
        texts[i] = &Words(card, "?", {0, -28}, {68, 20}, Ink, 14);
    }
    return texts;
}

static void AddSockPack(DialogCanvas& canvas)
{
    constexpr int BagOfSocks = 42808, TakeItAlong = 30785, OneMore = 686;
    CardPackXmasView& view = AddWindow<CardPackXmasView>(canvas, "socks", BagOfSocks, 240);
    view.height = 300;
    Node& body = Body(view);
    view.buyContainer = &body.AddChild("for sale");
    AddSocks(*view.buyContainer, {0, 50});
    view.rangeTxt = &Words(*view.buyContainer, "", {0, -30}, {204, 44}, Claret);

    Clip::Make("bag of socks", 1.2f)
        .Place("", {{0, {0, 40}},
                    {0.1f, {-3, 40}},
                    {0.2f, {3, 40}},
                    {0.3f, {-4, 40}},
                    {0.4f, {4, 40}},
                    {0.5f, {0, 40}},
                    {0.8f, {0, 40}},
                    {1.1f, {0, -50}, Ease::InOutQuad}});
    view.clip = "bag of socks";
    view.packContainer = &body.AddChild("opened");
    view.envelope = &Picture(*view.packContainer, "labor_socks").Add<ClipPlayer>();
    view.panel = &view.packContainer->AddChild("row");
    view.panel->SetPosition({0, 30});
    view.texts = AddSocks(*view.panel, {});
    view.buyButton = &Key(body, "buy", 0, {0, -100}, {150, 38}, "button_gem");
    view.buyButton->Clicked.Add(&view, &PackView::OnBuyClick);
    view.buyText = view.buyButton->Object->GetBelow<Label>();
    view.okButton = &Key(body, "take", TakeItAlong, {-42, -100}, {124, 38});
    CloseWith(*view.okButton, view);
    view.againButton = &Key(body, "again", OneMore, {64, -100}, {80, 30}, "card");
    view.againButton->Clicked.Add(&view, &CardPackXmasView::ShowPackAgain);
}

static void AddSeasonWindows(DialogCanvas& canvas)
{
    AddXmas(canvas);
    AddWinter(canvas);
    AddSockPack(canvas);
}

static void RegisterSeasons()
{
    Pool::Named("views").Register("WinterRewardViewItem", &BuildWinterReward);
}

// One that has come, one that could, and one whose place is closed.
static void ShowWinterRewards(Node& screen)
{
    std::vector<Logic::WinterReward> rewards = LiveEvents::Winter.GetRewards();
    for (size_t i = 0; i < rewards.size(); ++i)
    {
        rewards[i].completed = i == 0;
        rewards[i].unlocked = i < 2;
        auto* row = Pool::Named("views").Spawn<WinterRewardViewItem>("WinterRewardViewItem", &screen);
        row->Object->SetPosition({0, 94 - 94 * float(i)});
        row->Init(rewards[i]);
    }
}

extern const Exhibit Seasons{.Register = &RegisterSeasons,
                             .AddTo = &AddSeasonWindows,
                             .Pages = {{"XmasRewardView", [](Node&) { XmasRewardView::instance->Open(); }},
                                       {"WinterRewardView", [](Node&) { WinterRewardView::instance->Show(); }},
                                       {"WinterRewardViewItem", &ShowWinterRewards},
                                       {"CardPackXmasView", [](Node&) { CardPackXmasView::instance->Show(); }}}};

}
