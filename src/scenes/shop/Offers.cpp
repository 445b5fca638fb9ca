#include "content/reading/Json.h"
#include "engine/core/Pool.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/work/Hourglass.h"
#include "scenes/Subjects.h"
#include "scenes/shop/OfferPieces.h"
#include "scenes/templates/Dialogs.h"
#include "shop/offers/DailyRewardItemView.h"
#include "shop/offers/GemOfferItemView.h"
#include "shop/offers/OfferBuyButtonView.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/StandardOfferItemView.h"
#include "shop/offers/ValueOfferView.h"
#include "shop/offers/ValuePackManager.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static constexpr float Width = 226, Inner = 204; // of the cards

static Node& Rule(Node& parent, float height)
{
    Node& rule = parent.AddChild("rule");
    rule.SetPosition({0, height});
    rule.SetSize({Inner, 1});
    Image& line = rule.Add<Image>();
    line.Color = Putty;
    line.Color.A = 0.5f;
    line.CatchesInput = false;
    return rule;
}

// A card whose parts stand below one another.
static Node& AddCard(Node& list, const char* name, const char* picture = "card")
{
    Node& card = list.AddChild(name);
    card.SetSize({Width, 0});
    Node& ground = Piece(card, picture, {}, {});
    ground.Stretch();
    ground.Add<LayoutElement>().Ignore = true;
    VerticalLayout& column = card.Add<VerticalLayout>();
    column.Padding = {11, 11, 6, 10};
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;
    card.Add<FitToContent>().Fit = {false, true};
    return card;
}

static Node& AddPart(Node& card, const char* name, float height)
{
    Node& part = card.AddChild(name);
    part.SetSize({Inner, height});
    part.Add<LayoutElement>().Preferred = {-1, height};
    return part;
}

static Label& Title(Node& part, Vec2 place, float width)
{
    Label& title = Words(part, "", place, {width, 18}, Ink, 12);
    title.Alignment = Align::Left;
    return title;
}

// A card with a line for each thing on it; above them what it is, and how long it lasts.
template<class View> static View& AddListCard(Node& list, const char* name)
{
    Node& card = AddCard(list, name);
    View& view = card.Add<View>();
    Node& head = AddPart(card, "head", 28);
    view.title = &Title(head, {-35, 1}, 134);
    view.timerView = &OfferPieces::AddTimer(head, {72, 1});
    view.goOnline = &OfferPieces::AddGoOnline(head, {68, 1}, {68, 24});
    Rule(head, -14);

    Node& lines = card.AddChild("lines");
    view.itemContainer = &lines;
    VerticalLayout& column = lines.Add<VerticalLayout>();
    column.FitChildren.Width = column.ExpandChildren.Width = true;
    return view;
}

// ---- Lines ----

static void BuildPackItem(Node& node)
{
    node.SetSize({Inner, 30});
    PackItemView& view = node.Add<PackItemView>();
    view.description = &Words(node, "", {0, 1}, {Inner, 18}, Ink, 12);
    Rule(node, -15);
}

static void BuildGemPackItem(Node& node)
{
    node.SetSize({Inner, 58});
    PackItemView& view = node.Add<PackItemView>();
    view.image = Picture(node, "gems_bag", {-80, 0}).Get<Image>();
    view.description = &Words(node, "", {-30, 0}, {44, 18}, Ink, 12);
    view.title = &Words(node, "", {52, 22}, {90, 12}, Claret, 8);
    view.buy = &OfferPieces::AddBuyButton(node, {49, -2}, {104, 29}, 0);
    Rule(node, -29);
}

// ---- Cards ----

static DailyRewardItemView& AddParcel(Node& list)
{
    constexpr int ItIsYours = 46008, OpenIt = 42809, Next = 666;
    constexpr int Days = 10;
    constexpr float Distance = 20;
    Node& card = AddCard(list, "parcel", "card_selected");
    DailyRewardItemView& view = card.Add<DailyRewardItemView>();

    Node& top = AddPart(card, "top", 84);
    Node& place = top.AddChild("place");
    place.SetPosition({-73, -2});
    view.pack = Picture(place, "parcel_common").Get<Image>();
    view.dayText = &Title(top, {9, 29}, 76);
    view.rewardTypeText = &Words(top, "", {74, 29}, {54, 14}, Claret, 9);
    view.rewardTypeText->Alignment = Align::Right;

    view.closed = &top.AddChild("closed");
    view.closed->SetPosition({36, 0});
    Words(*view.closed, ItIsYours, {0, 11}, {132, 14}, Claret, 9).Alignment = Align::Left;
    Key(*view.closed, "open", OpenIt, {0, -19}, {132, 34}).Clicked.Add(&view, &DailyRewardItemView::OnCollect);

    view.opened = &top.AddChild("opened");
    view.opened->SetPosition({36, 0});
    view.rewardAmountText = &Words(*view.opened, "", {-20, 3}, {92, 24}, Fern, 16);
    Words(*view.opened, Next, {50, 14}, {44, 12}, Claret, 8);
    Node& next = Picture(*view.opened, "parcel_common", {50, -7});
    next.SetScale({0.5f, 0.5f});
    view.nextRewardImage = next.Get<Image>();
    view.nextRewardText = &Words(*view.opened, "", {0, -27}, {132, 14}, Claret, 9);
    view.goOnline = &OfferPieces::AddGoOnline(top, {36, -26}, {132, 14});

    Node& row = AddPart(card, "days", 26);
    Rule(row, 13);
    for (int i = 0; i < Days; ++i)
        view.days.push_back(Picture(row, "rivet_common_big", {(float(i) - float(Days - 1) / 2) * Distance, 0}).Get<Image>());
    view.dayMarks = {Sprites::Get("rivet_common_big"), Sprites::Get("rivet_rare_big"), Sprites::Get("rivet_epic_big")};
    view.today = &Piece(row, "marker_selector", {}, {20, 22});
    return view;
}

static StandardOfferItemView& AddNewcomer(Node& list)
{
    constexpr int LookInside = 42805;
    Node& card = AddCard(list, "newcomer");
    StandardOfferItemView& view = card.Add<StandardOfferItemView>();
    Node& head = AddPart(card, "head", 52);
    view.title = &Title(head, {-24, 12}, 156);
    view.timerView = &OfferPieces::AddTimer(head, {-72, -5});
    Node& window = Inside(Piece(head, "well", {80, 1}, {44, 46}));
    view.portrait = Picture(window, "person_milliner").Get<Image>();
    Rule(head, -26);

    view.description = &Words(AddPart(card, "words", 36), "", {0, 0}, {Inner, 30}, Claret, 9);
    view.description->Alignment = Align::Left;
    Node& foot = AddPart(card, "foot", 36);
    Key(foot, "look inside", LookInside, {-64, 0}, {76, 26}, "card").Clicked.Add(&view, &StandardOfferItemView::OnMoreInfo);
    view.buyButton = &OfferPieces::AddBuyButton(foot, {41, 0}, {122, 32}, 1);
    view.buyButton->button->Clicked.Add(&view, &StandardOfferItemView::OnBuyClick);
    view.goOnline = &OfferPieces::AddGoOnline(foot, {41, 0}, {122, 24});
    return view;
}

static StandardOfferItemView& AddTodaysPost(Node& list)
{
    StandardOfferItemView& view = AddListCard<StandardOfferItemView>(list, "post");
    Node& foot = AddPart(*view.Object, "foot", 38);
    view.buyButton = &OfferPieces::AddBuyButton(foot, {0, -3}, {Inner, 30}, 0);
    view.buyButton->button->Clicked.Add(&view, &StandardOfferItemView::OnBuyClick);
    view.nextText = &Words(foot, "", {0, -1}, {Inner, 14}, Claret, 9);
    return view;
}

static void AddOffers(DialogCanvas& canvas)
{
    constexpr int Offers = 42804;
    ValueOfferView& view = AddWindow<ValueOfferView>(canvas, "offers", Offers, 260);
    view.swellsFrom = 0.2f;
    view.scrollRect = &Scroll(Body(view), {}, {}, 8);
    Node& room = *view.scrollRect->Object;
    room.SetAnchors({0.5f, 0}, {0.5f, 1});
    room.SetPosition({0, -4});
    room.SetSizeDelta({Width, -22}); // with the body's own edges as much as ValueOfferView::Frame
    Node& list = *view.scrollRect->Content;
    view.dailyRewardView = &AddParcel(list);
    view.standardView = &AddNewcomer(list);
    view.dailyPackView = &AddTodaysPost(list);
    view.gemView = &AddListCard<GemOfferItemView>(list, "gems");
}

static void RegisterOffers()
{
    Pool::Named("views").Register("PackItemView", &BuildPackItem);
    Pool::Named("views").Register("GemPackItemView", &BuildGemPackItem);
}

// The offers as the game has them on some day.
template<bool IsOnline> static void ShowOffers(Node&)
{
    static std::vector<std::unique_ptr<LuggagePack>> packs = MakeValuePacks();
    static ValuePackDailyData post;
    static ValuePackGemData gems;
    static DailyReward parcel;
    DailyRewardData day;
    day.timestamp = (Data::Hourglass::ProjectedNow() - UnixEpoch).Days();
    day.start = day.timestamp * 86'400'000.0;
    GlobalSettings::SetString("dailyRewardData", Data::Json::Of(day).Write());
    parcel.Load();
    post.SetData(day);
    gems.SetData(day);
    OfferPieces::PutOnOffer(*packs[4]);
    ValueOfferView::instance->UpdateContent(
        {.Standard = packs[4].get(), .Daily = &post, .Gems = &gems, .Reward = &parcel, .IsOnline = IsOnline});
    ValueOfferView::instance->Show();
}

extern const Exhibit Offers{
    .Register = &RegisterOffers,
    .AddTo = &AddOffers,
    .Pages = {{"PackItemView GemPackItemView", &ShowOffers<true>}, {"PackItemView without a network", &ShowOffers<false>}}};

}
