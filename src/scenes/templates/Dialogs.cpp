#include "scenes/templates/Dialogs.h"

#include "content/language/Texts.h"
#include "engine/core/Pool.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/GridLayout.h"
#include "engine/layout/VerticalLayout.h"
#include "garden/BirdCageInfoView.h"
#include "island/labor/LaborTrackerView.h"
#include "services/achievements/AchievementItem.h"
#include "services/achievements/AchievementsView.h"
#include "settings/ConsentView.h"
#include "settings/LanguageItem.h"
#include "settings/LanguageView.h"
#include "settings/PermissionsView.h"
#include "shop/MissingItemView.h"
#include "shop/MissingView.h"
#include "shop/PartPopupView.h"
#include "ui/device/PixelArtCamera.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/messages/PopupManagerView.h"
#include "ui/messages/ToastItem.h"
#include "ui/messages/ToastView.h"
#include "ui/stats/ItemStatViews.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- Windows ----

Node& Body(DialogView& window)
{
    return *window.Object->Find("body");
}

Button& FillPanel(Node& node, int title)
{
    Node& panel = Piece(node, "panel", {}, {});
    panel.Stretch();

    Node& body = node.AddChild("body");
    body.Stretch();
    body.SetSizeDelta({-12, -14});
    body.Add<RectMask>();

    if (title)
    {
        Node& ribbon = Piece(node, "title", {0, -1}, {node.Size().X - 64, 24});
        ribbon.SetAnchors({0.5f, 1}, {0.5f, 1});
        Words(ribbon, title, {0, 2}, {ribbon.Size().X - 36, 16}, Cream);
    }
    Button& close = RoundKey(node, "close", "icons_close", {-6, -4});
    close.Object->SetAnchors({1, 1}, {1, 1});
    return close;
}

void CloseWith(Button& button, DialogView& window)
{
    button.Clicked.Add(&window, &DialogView::PlayButtonClickSound);
    button.Clicked.Add(&window, &DialogView::OnBackButtonClick);
}

// ---- Toasts ----

static void BuildToastItem(Node& node)
{
    Piece(node, "slot", {}, {}).Stretch();
    Label& words = Words(node, "", {}, {}, Cream);
    words.TooLong = Overflow::Show;
    words.Object->Stretch();
    words.Object->SetSizeDelta({-24, -14});
    node.Add<ToastItem>().text = &words;
}

static void AddToasts(DialogCanvas& canvas)
{
    Node& node = canvas.Object->AddChild("toasts"); // above all windows
    node.Stretch();
    node.Add<ToastView>().dialogCanvas = &canvas;
    VerticalLayout& column = node.Add<VerticalLayout>();
    column.Alignment = Align::Center;
    column.Spacing = 4;
}

// ---- Questions and news ----

static void AddConfirmation(DialogCanvas& canvas)
{
    ConfirmationView& view = AddWindow<ConfirmationView>(canvas, "confirmation", 0, 240);
    view.textDescription = &Words(Body(view), "", {0, 26}, {196, 70});
    Key(Body(view), "yes", Texts::Yes, {-50, -46}, {92, 30}, "button_gem").Clicked.Add(&view, &ConfirmationView::OnClickOk);
    Key(Body(view), "no", Texts::No, {50, -46}, {92, 30}).Clicked.Add(&view, &ConfirmationView::OnClickCancel);
}

static void AddConsent(DialogCanvas& canvas)
{
    constexpr int Title = 766, Content = 764, PrivacyPolicy = 768, TermsOfService = 119, Agreed = 767;
    ConsentView& view = AddWindow<ConsentView>(canvas, "consent", Title, 260);
    view.preventClicks = true;
    view.titleText = view.Object->Find("title/words")->Get<Localize>();
    view.descriptionText = Words(Body(view), Content, {0, 44}, {216, 100}).Object->Get<Localize>();
    Key(Body(view), "privacy", PrivacyPolicy, {-58, -34}, {113, 26}).Clicked.Add(&view, &ConsentView::OnPrivacyClick);
    Key(Body(view), "terms", TermsOfService, {58, -34}, {113, 26}).Clicked.Add(&view, &ConsentView::OnTermsClick);
    Key(Body(view), "accept", Agreed, {0, -82}, {140, 32}).Clicked.Add(&view, &ConsentView::OnYesClick);
    view.Object->Find("close")->SetActive(false); // there is no way round it
}

static void AddPermissions(DialogCanvas& canvas)
{
    constexpr int WhatFor = 30768;
    PermissionsView& view = AddWindow<PermissionsView>(canvas, "permissions", 0, 240);
    view.Object->SetSize({240, 180});
    Words(Body(view), WhatFor, {0, 24}, {196, 80});
    Key(Body(view), "ok", Texts::Ok, {0, -46}, {100, 30}).Clicked.Add(&view, &PermissionsView::OnOkClick);
}

static void AddBirdCageInfo(DialogCanvas& canvas)
{
    constexpr int BirdHouse = 30610, IsOpen = 30767;
    BirdCageInfoView& view = AddWindow<BirdCageInfoView>(canvas, "bird cage", BirdHouse, 240);
    Picture(Body(view), "bird_cage", {0, 76});
    Words(Body(view), IsOpen, {0, 4}, {196, 90});
    CloseWith(Key(Body(view), "ok", Texts::Ok, {0, -92}, {100, 30}), view);
}

// ---- What a price lacks ----

static void BuildMissingItem(Node& node)
{
    node.SetSize({60, 50});
    Piece(node, "well", {}, {}).Stretch();
    MissingItemView& view = node.Add<MissingItemView>();
    view.image = Picture(node, "icons_diamond", {0, 7}).Get<Image>();
    view.text = &Words(node, "", {0, -15}, {54, 14}, Brick);
}

static void AddMissing(DialogCanvas& canvas)
{
    Pool::Named("views").Register("MissingItem", &BuildMissingItem);
    constexpr int StillMissing = 30776;
    MissingView& view = AddWindow<MissingView>(canvas, "missing", StillMissing, 244);
    Node& items = Body(view).AddChild("items");
    items.Stretch();
    items.SetSizeDelta({-20, -92});
    items.SetPosition({0, 18});
    GridLayout& grid = items.Add<GridLayout>();
    grid.CellSize = {60, 50};
    grid.Spacing = {8, 6};
    grid.Columns = 3;
    grid.Alignment = Align::Center;
    view.itemsContainter = &items;

    Button& buy = Key(Body(view), "buy", 0, {0, 32}, {130, 34}, "button_gem");
    buy.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    buy.Clicked.Add(&view, &MissingView::Purchase);
    view.buttonImage = buy.Object->Get<Image>();
    view.buttonText = buy.Object->GetBelow<Label>();
    view.payButtonSprite = Sprites::Get("button_gem");
    view.payTextColor = Cream;
    view.buyGemsSprite = Sprites::Get("button");
    view.buyGemsTextColor = Ink;
}

// ---- Achievements ----

static Label& Price(Node& parent, float height)
{
    Picture(parent, "icons_diamond", {-12, height});
    Label& number = Words(parent, "", {13, height}, {28, 16});
    number.Alignment = Align::Left;
    return number;
}

static void BuildAchievementItem(Node& node)
{
    constexpr float Left = -34, Right = 74; // the middles of its two columns
    constexpr Vec2 Reward{58, 26};
    node.SetSize({0, 66});
    Piece(node, "card", {}, {}).Stretch();
    AchievementItem& item = node.Add<AchievementItem>();

    item.textTitle = &Words(node, "", {Left, 20}, {130, 14});
    item.textDescription = &Words(node, "", {Left, 2}, {130, 22}, Claret, 9);
    item.textTitle->Alignment = item.textDescription->Alignment = Align::Left;
    Node& room = Bar(node, {Left, -19}, {130, 12});
    item.holderBar = room.Parent();
    item.barFull = Fill(room, "general_bar_yellow").Object;
    item.textBar = &Words(*item.holderBar, "", {0, 0}, {120, 12}, Cream, 8);

    for (int i = 0; i < 3; ++i)
    {
        Vec2 place{Right + float(i - 1) * 14, 18};
        Picture(node, "icons_star_empty", place);
        item.stars.push_back(&Picture(node, "icons_star", place));
    }
    item.holderReward = &node.AddChild("reward");
    item.holderReward->SetPosition({Right, -8});
    item.textReward = &Price(*item.holderReward, 0);
    item.holderComplete = &Picture(node, "icons_done", {Right, -8});

    Node& claim = Piece(node, "button", {Right, -9}, Reward);
    claim.Name = "claim";
    item.holderClaim = &claim;
    item.textClaim = &Price(claim, 1);
    Button& button = claim.Add<Button>();
    button.Picture = claim.Get<Image>();
    button.Clicked.Add(&item, &AchievementItem::OnClaimReward);
}

static void AddAchievements(DialogCanvas& canvas)
{
    Pool::Named("views").Register("AchievementItem", &BuildAchievementItem);
    constexpr int Achievements = 30771;
    AchievementsView& view = AddWindow<AchievementsView>(canvas, "achievements", Achievements, 260);
    view.scrollRect = &Scroll(Body(view), {0, -4}, {224, 390}, 4);
}

// ---- Popups ----

static void BuildPartPopup(Node& node)
{
    node.Stretch();
    PartPopupView& popup = node.Add<PartPopupView>();
    popup.closeButton = &Heard(FillPanel(node, 0));
    Node& body = *node.Find("body");
    popup.titleText = &Words(body, "", {0, 74}, {190, 18}, Ink, 13);
    popup.image = Picture(Piece(body, "well", {0, 36}, {40, 40}), "icons_diamond").Get<Image>();
    popup.descriptionText = &Words(body, "", {0, -18}, {190, 46}, Claret);
    popup.buyButton = &Key(body, "buy", 0, {0, -70}, {110, 32}, "button_gem");
    popup.buyButton->Clicked.Add(&popup, &PartPopupView::OnBuy);
    popup.buyText = popup.buyButton->Object->GetBelow<Label>();
}

static void AddPopups(DialogCanvas& canvas)
{
    Pool::Named("views").Register("PartPopupView", &BuildPartPopup);
    Node& node = canvas.mainContainer->AddChild("popups");
    node.SetSize({240, 62});
    PopupManagerView& layer = node.Add<PopupManagerView>();
    layer.dialogCanvas = &canvas;
    layer.preventBack = true; // each popup is on the back stack itself
    layer.container = &node.AddChild("container");
    layer.container->SetAnchors({0, 0.24f}, {1, 0.76f});
    layer.container->SetSizeDelta({0, 0});
}

// ---- What was made while nobody played ----

static void BuildItemModifierStat(Node& node)
{
    node.SetSize({96, 24});
    Node& ground = Piece(node, "well", {}, {96, 24});
    ItemModifierStatView& view = node.Add<ItemModifierStatView>();
    view.iconImage = Picture(ground, "icons_food", {-34, 0}).Get<Image>();
    view.statText = &Words(ground, "", {12, 0}, {64, 16}, Fern);
    view.statText->Alignment = Align::Left;
}

static void AddLaborTracker(DialogCanvas& canvas)
{
    Pool::Named("stats").Register("ItemModifierStatView", &BuildItemModifierStat);
    constexpr int WhileYouWereAway = 30764;
    LaborTrackerView& view = AddWindow<LaborTrackerView>(canvas, "labor tracker", WhileYouWereAway, 244);
    auto atTop = [](Node& node) -> Node&
    {
        node.SetAnchors({0.5f, 1}, {0.5f, 1});
        return node;
    };
    atTop(Picture(Body(view), "crate", {-38, -66}));
    atTop(Picture(Body(view), "barrel", {34, -66}));
    atTop(Picture(Body(view), "sacks", {0, -68}));

    Node& items = atTop(Body(view).AddChild("items"));
    items.SetPivot({0.5f, 1});
    items.SetPosition({0, -110});
    GridLayout& grid = items.Add<GridLayout>();
    grid.CellSize = {96, 24};
    grid.Spacing = {8, 4};
    grid.Columns = 2;
    items.Add<FitToContent>();
    view.itemsContainter = &items;

    Button& ok = Key(Body(view), "ok", Texts::Ok, {0, 42}, {110, 32});
    ok.Object->SetAnchors({0.5f, 0}, {0.5f, 0});
    CloseWith(ok, view);
}

// ---- Languages ----

static void BuildLanguageItem(Node& node)
{
    node.SetSize({0, 30});
    Node& key = Piece(node, "button", {}, {});
    key.Stretch();
    LanguageItem& item = node.Add<LanguageItem>();
    item.text = &Words(node, "", {0, 1}, {180, 20});
    Button& button = node.Add<Button>();
    button.Picture = key.Get<Image>();
    button.Clicked.Add(&item, &LanguageItem::OnClick);
}

static void AddLanguages(DialogCanvas& canvas)
{
    Pool::Named("views").Register("LanguageItem", &BuildLanguageItem);
    constexpr int Language = 30770;
    LanguageView& view = AddWindow<LanguageView>(canvas, "languages", Language, 248);
    view.scrollRect = &Scroll(Body(view), {0, -8}, {210, 376}, 7);
}

// ---- All of them ----

DialogCanvas& AddDialogs(Node& root)
{
    Pool::Named("stats").Register("ToastItem", &BuildToastItem);

    Node& node = root.AddChild("dialogs");
    node.Stretch();
    node.Add<Canvas>().Layer = SortLayer::Dialogs;
    DialogCanvas& canvas = node.Add<DialogCanvas>();
    Node& eye = node.AddChild("camera");
    canvas.dialogCamera = &eye.Add<Camera>();
    canvas.dialogCamera->SetEnabled(false);
    eye.Add<PixelArtCamera>().camera = canvas.dialogCamera;

    canvas.clickPreventer = &node.AddChild("preventer");
    canvas.clickPreventer->Stretch();
    canvas.clickPreventer->Add<Graphic>();
    Node& shade = node.AddChild("shade");
    shade.Stretch();
    canvas.shade = &shade.Add<Image>();
    shade.Add<Button>().Clicked.Add(&canvas, &DialogCanvas::OnShadeClicked);
    canvas.mainContainer = &node.AddChild("windows");
    canvas.mainContainer->Stretch();

    AddAchievements(canvas);
    AddBirdCageInfo(canvas);
    AddConfirmation(canvas);
    AddConsent(canvas);
    AddLaborTracker(canvas);
    AddLanguages(canvas);
    AddMissing(canvas);
    AddPermissions(canvas);
    AddPopups(canvas);
    AddToasts(canvas);
    return canvas;
}

}
