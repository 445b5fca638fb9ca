#include "scenes/garden/Notes.h"

#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "garden/GameGarden.h"
#include "garden/popups/GardenPopup.h"
#include "garden/popups/GardenPopupButton.h"
#include "garden/popups/GardenPopupImage.h"
#include "garden/popups/GardenPopupLevelStart.h"
#include "garden/popups/GardenPopupReward.h"
#include "garden/popups/GardenPopupScore.h"
#include "garden/popups/GardenPopupText.h"
#include "garden/popups/GardenPopupTileIcon.h"
#include "garden/popups/GardenPopupTileIcons.h"
#include "scenes/templates/Pieces.h"
#include "ui/motion/ImageAnimate.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;
using namespace Pieces;

// ---- What stands on them ----

static Image* Mark(Node& node, const char* picture, Vec2 place)
{
    return Picture(node, picture, place).Get<Image>();
}

static void BuildText(Node& node)
{
    Label& words = node.Add<Label>();
    words.PlainColor = true;
    words.Color = Ink;
    words.SetSize(11);
    words.Alignment = Align::Center;
    words.TooLong = Overflow::Show;
    node.Add<FontReplace>();
    node.Add<GardenPopupText>().textfield = &words;
}

static void BuildImage(Node& node)
{
    GardenPopupImage& picture = node.Add<GardenPopupImage>();
    picture.layoutElement = &node.Add<LayoutElement>();
    Node& well = Piece(node, "well", {}, {});
    well.Stretch();
    picture.background = well.Get<Image>();
    picture.image = &node.AddChild("picture").Add<Image>();
}

static void BuildButton(Node& node)
{
    constexpr Vec2 Size{170, 34};
    node.Add<LayoutElement>().Preferred.Y = Size.Y;
    GardenPopupButton& item = node.Add<GardenPopupButton>();
    Node& key = Piece(node, "button", {}, Size);
    key.Name = "note button";
    item.text = &Words(key, "", {0, 1}, Size - Vec2{12, 14});
    Button& button = Heard(key.Add<Button>());
    button.Picture = key.Get<Image>();
    button.Clicked.Add(&item, &GardenPopupButton::OnClick);
}

static void BuildReward(Node& node)
{
    node.Add<GardenPopupReward>().layoutElement = &node.Add<LayoutElement>();
}

static void BuildScore(Node& node)
{
    constexpr int Most = 8;
    node.SetSize({216, 20});
    GardenPopupScore& score = node.Add<GardenPopupScore>();
    score.room = &node.Add<LayoutElement>();
    for (int i = 0; i < Most; ++i) score.entries.push_back({Mark(node, "icons_star", {}), &Words(node, "", {}, {18, 14})});
}

static void BuildChain(Node& node)
{
    node.Add<GardenPopupTileIcons>().room = &node.Add<LayoutElement>();
}

static void BuildChainIcon(Node& node)
{
    GardenChainIcon& icon = node.Add<GardenChainIcon>();
    icon.icon = Mark(node, "garden_earth", {0, 4});
    icon.arrowLeft = Mark(node, "arrow_left", {-27, -4});
    icon.arrowRight = Mark(node, "arrow_right", {27, -4});
    icon.arrowDown = Mark(node, "arrow", {0, -28});
    for (Image* arrow : {icon.arrowLeft, icon.arrowRight, icon.arrowDown}) arrow->Color = Putty;
}

static ImageAnimate& AddLayer(Node& node, const char* name)
{
    ImageAnimate& layer = node.AddChild(name).Add<ImageAnimate>();
    layer.image = &layer.Object->Add<Image>(Sprites::Get("garden_wait"));
    return layer;
}

static void BuildGrowing(Node& node)
{
    node.Add<LayoutElement>().Preferred.Y = 60;
    GardenPopupTileIcon& tile = node.Add<GardenPopupTileIcon>();
    tile.ground = &AddLayer(node, "ground");
    tile.iconAnimate = &AddLayer(node, "falling");
}

static void BuildLevelStart(Node& node)
{
    node.Add<LayoutElement>().Preferred.Y = 84;
    GardenPopupLevelStart& strip = node.Add<GardenPopupLevelStart>();
    strip.flagText = &Words(node, "", {0, 34}, {200, 14}, Claret);
    strip.holder = &node.AddChild("items");
    strip.holder->SetPosition({0, -8});
    strip.holder->SetSize({216, 64});
}

static void BuildLevelStartItem(Node& node)
{
    GardenPopupLevelStartItem& item = node.Add<GardenPopupLevelStartItem>();
    item.icon = Mark(node, "icons_star", {0, 14});
    item.text = &Words(node, "", {0, -8}, {70, 14});
    item.textSub = &Words(node, "", {0, -21}, {70, 12}, Claret, 9);
}

std::vector<PoolDefinition> NotePools()
{
    return {
        {"GardenPopupText", &BuildText, 2, 10},
        {"GardenPopupImage", &BuildImage, 0, 2},
        {"GardenPopupButton", &BuildButton, 0, 1},
        {"GardenPopupReward", &BuildReward, 1, 1},
        {"GardenPopupScore", &BuildScore, 1, 1},
        {"GardenPopupTileIcons", &BuildChain, 1, 8},
        {"GardenPopupTileIcon", &BuildGrowing, 0, 2},
        {"GardenChainIcon", &BuildChainIcon, 4, 40},
        {"GardenPopupLevelStart", &BuildLevelStart, 2, 2},
        {"GardenPopupLevelStartItem", &BuildLevelStartItem, 4, 8},
    };
}

// ---- The note ----

static Button& AddWideKey(Node& note, const char* name, const char* picture)
{
    Node& node = Piece(note, picture, {0, 33}, {196, 38});
    node.Name = name;
    node.SetAnchors({0.5f, 0}, {0.5f, 0});
    Button& button = Heard(node.Add<Button>());
    button.Picture = node.Get<Image>();
    return button;
}

static GardenPopup::BuyButton AddOffer(Node& note, const char* name)
{
    GardenPopup::BuyButton offer;
    offer.button = &AddWideKey(note, name, "button_gem");
    Node& node = *offer.button->Object;
    offer.text = &Words(node, "", {-24, 1}, {132, 20}, Cream);
    offer.priceText = &Words(node, "", {58, 1}, {28, 18}, Cream);
    offer.resource = Mark(node, "icons_diamond", {82, 1});
    return offer;
}

void AddNotes(Node& screen, GameGarden& garden)
{
    constexpr float Head = 24, Foot = 64, Edge = 18;
    Node& shade = screen.AddChild("garden shade");
    shade.Stretch();
    Node& note = screen.AddChild("note");
    GardenPopup& popup = note.Add<GardenPopup>();
    popup.shade = &shade.Add<Image>();
    popup.canvasGroup = &note.Add<CanvasGroup>();
    Piece(note, "panel", {}, {}).Stretch();

    ScrollView& list = Scroll(note, {}, {}, 6);
    list.Content->Get<VerticalLayout>()->FitChildren.Height = true;
    list.Object->Stretch();
    list.Object->SetSizeDelta({-2 * Edge, -Head - Foot});
    list.Object->SetPosition({0, (Foot - Head) / 2});
    popup.popupScrollRect = &list;

    popup.popupHead = &Piece(note, "title", {0, -1}, {196, 24});
    popup.popupHead->SetAnchors({0.5f, 1}, {0.5f, 1});
    popup.popupHeadText = &Words(*popup.popupHead, "", {0, 2}, {160, 16}, Cream);

    popup.buttonOk = &AddWideKey(note, "ok", "button");
    popup.buttonOkText = &Words(*popup.buttonOk->Object, "", {0, 1}, {184, 24});
    popup.buttonOk->Clicked.Add(&popup, &GardenPopup::OnOkClick);
    popup.buttonBuyMoves = AddOffer(note, "buy moves");
    popup.buttonBuyMoves.button->Clicked.Add(&garden, &GameGarden::SpecialBuyMovesEnd);
    popup.buttonBuyBomb = AddOffer(note, "buy lettuce");
    popup.buttonBuyBomb.button->Clicked.Add(&garden, &GameGarden::SpecialBuyBombEnd);

    Button& close = Heard(RoundKey(note, "close note", "icons_close", {-6, -4}));
    close.Object->SetAnchors({1, 1}, {1, 1});
    close.Clicked.Add(&popup, &GardenPopup::Hide);
    popup.buttonClose = &close;
    garden.popup = &popup;
}

}
