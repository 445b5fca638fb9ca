#include "scenes/templates/Logbook.h"

#include "content/language/Texts.h"
#include "engine/core/Pool.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/pictures/Assets.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/HorizontalLayout.h"
#include "engine/layout/LayoutElement.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/templates/Pieces.h"
#include "story/logbook/LogbookButton.h"
#include "story/logbook/LogbookItems.h"
#include "story/logbook/LogbookPartShopAddon.h"
#include "story/logbook/LogbookView.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/text/Localize.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- Entries. They hang by their upper edge, and are as high as what stands on them ----

static void Hang(Node& node, float height)
{
    node.SetAnchors({0, 0}, {1, 0});
    node.SetPivot({0.5f, 1});
    node.SetSizeDelta({0, height});
}

static Label& AddWords(Node& parent)
{
    Label& words = Words(parent, "", {}, {});
    words.Alignment = Align::TopLeft;
    words.TooLong = Overflow::Show;
    return words;
}

// Paper with a column of things on it.
static Node& AddPaper(Node& item, const char* picture, Margins padding)
{
    Node& paper = Piece(item, picture, {}, {});
    paper.Name = "bubble";
    VerticalLayout& column = paper.Add<VerticalLayout>();
    column.Padding = padding;
    column.Spacing = 6;
    column.FitChildren = {true, true};
    return paper;
}

static void FillBubble(LogbookBubble& bubble, bool isPlayer)
{
    Node& node = *bubble.Object;
    Hang(node, LogbookBubble::IconSize);
    bubble.isPlayer = isPlayer;
    bubble.room = &node.Add<LayoutElement>();
    node.Add<FitToContent>().Fit = {false, true};
    HorizontalLayout& row = node.Add<HorizontalLayout>();
    row.FitChildren = {true, true};
    row.Alignment = isPlayer ? Align::TopRight : Align::TopLeft;
    row.Padding.Top = row.Padding.Bottom = 3;
    bubble.layout = &row;

    Node& icon = node.AddChild("icon");
    icon.SetAnchors({isPlayer ? 1.f : 0, 1}, {isPlayer ? 1.f : 0, 1});
    icon.SetPivot({isPlayer ? 1.f : 0, 1});
    icon.SetSize({LogbookBubble::IconSize, LogbookBubble::IconSize});
    icon.Add<LayoutElement>().Ignore = true;
    bubble.icon = &icon;
}

// The picture of a place, as a stamp.
static RawImage* AddStamp(Node& icon)
{
    Node& window = icon.AddChild("window");
    window.SetSize({34, 34});
    window.Add<Image>().Color = Cream;
    window.Add<RectMask>();
    RawImage& place = window.AddChild("place").Add<RawImage>();
    Picture(icon, "logbook_stamp");
    return &place;
}

static constexpr Margins TellingPadding{.Left = 15, .Right = 10, .Top = 8, .Bottom = 11};
static constexpr Margins AnswerPadding{.Left = 10, .Right = 15, .Top = 8, .Bottom = 11};

static void BuildLocationItem(Node& node)
{
    LogbookViewItemLocation& item = node.Add<LogbookViewItemLocation>();
    FillBubble(item, false);
    item.iconImage = AddStamp(*item.icon);
    Node& paper = AddPaper(node, "logbook_bubble", TellingPadding);
    Node& picture = paper.AddChild("picture");
    item.image = &picture.Add<Image>();
    item.imageRoom = &picture.Add<LayoutElement>();
    item.portrait = Sprites::Get("portrait");
    item.text = &AddWords(paper);
}

static void BuildAnimationItem(Node& node)
{
    LogbookViewItemAnimation& item = node.Add<LogbookViewItemAnimation>();
    FillBubble(item, false);
    item.iconImage = AddStamp(*item.icon);
    Node& paper = AddPaper(node, "logbook_bubble", TellingPadding);
    item.storyHolder = &paper.AddChild("story");
    item.storyRoom = &item.storyHolder->Add<LayoutElement>();
    item.storyRoom->Flexible.X = 1;
    item.text = &AddWords(paper);
}

// The ending is larger than a page: it passes behind a window, from the left end to the right, and then draws back until everybody
// on the beach is seen.
class Passing : public Component
{
public:
    Node* picture = nullptr;

    void OnResize() override
    {
        constexpr float Passes = 14, DrawsBack = 4;
        const Vec2 room = Object->Size(), size = picture->Size(), rest = size - room;
        const float scale = std::max(room.X / size.X, room.Y / size.Y);
        Tweens::Kill(picture);
        picture->SetScale({1, 1});
        picture->SetPosition({0, rest.Y / 4});
        Tweens::Move(picture, {-rest.X, rest.Y}, Passes);
        Tweens::Scale(picture, {scale, scale}, DrawsBack).SetDelay(Passes);
        Tweens::Move(picture, {(room.X - size.X * scale) / 2, size.Y * scale - room.Y}, DrawsBack).SetDelay(Passes);
    }
};

static void BuildEnding(Node& node)
{
    node.SetSize({172, 200});
    node.Add<RectMask>();
    node.Add<Passing>().picture = &FromTopLeft(Picture(node, "ending"), {0, 0});
}

static void BuildChoiceItem(Node& node)
{
    LogbookViewItemChoice& item = node.Add<LogbookViewItemChoice>();
    FillBubble(item, true);
    Picture(*item.icon, "logbook_pen");
    item.bubble = &AddPaper(node, "logbook_answer", AnswerPadding);
    item.text = &AddWords(*item.bubble);
    item.addonHolder = &item.bubble->AddChild("addon");
    item.addonHolder->Add<VerticalLayout>();
    item.buttonHolder = &item.bubble->AddChild("buttons");
    item.buttonHolder->Add<LayoutElement>().Flexible.X = 1;
    VerticalLayout& column = item.buttonHolder->Add<VerticalLayout>();
    column.FitChildren = {true, true};
    column.ExpandChildren.Width = true;
    column.Spacing = 5;
}

static void BuildChoiceButton(Node& node)
{
    LogbookButton& choice = node.Add<LogbookButton>();
    Image& ground = node.Add<Image>(Sprites::Get("button"));
    ground.Kind = ImageKind::Sliced;
    choice.buttonImage = &ground;
    choice.spriteDefault = ground.Picture;
    choice.spriteFight = Sprites::Get("answer_fight");
    choice.spriteEscape = Sprites::Get("answer_escape");
    choice.spriteClose = Sprites::Get("answer_close");
    choice.spriteDisabled = Sprites::Get("button_disabled");
    choice.textField = &AddWords(node);

    VerticalLayout& column = node.Add<VerticalLayout>();
    column.FitChildren = {true, true};
    column.Padding = {.Left = 10, .Right = 10, .Top = 7, .Bottom = 9};
    column.Alignment = Align::Left;
    node.Add<LayoutElement>().Min.Y = 32; // a thumb
    Button& button = node.Add<Button>();
    button.Picture = &ground;
    button.Clicked.Add(&choice, &LogbookButton::OnButtonClick);
}

static void BuildPartShop(Node& node)
{
    static constexpr Vec2 Size{62, 84};
    static constexpr int Count = 3;
    node.SetSize({Size.X * Count, Size.Y});
    LogbookPartShopAddon& shop = node.Add<LogbookPartShopAddon>();
    shop.noPartSprite = Sprites::Get("well");
    shop.existsPartSprite = Sprites::Get("card");
    shop.canBuyPartSprite = Sprites::Get("plate_have");
    shop.hasPartSprite = Sprites::Get("plate_gain");
    for (size_t i = 0; i < Count; ++i)
    {
        Node& slot = Piece(node, "well", {(float(i) + 0.5f - Count / 2.f) * Size.X, 0}, Size - Vec2{3, 0});
        Node& plate = Piece(slot, "plate_have", {0, 25}, {24, 24});
        Node& button = Piece(slot, "button_gem", {0, -28}, {50, 22});
        button.Name = "buy";
        Button& buy = Heard(button.Add<Button>());
        buy.Picture = button.Get<Image>();
        buy.Clicked.Add(&shop, [&shop, i] { shop.BuyItem(i); });
        shop.slots.push_back({.view = slot.Get<Image>(),
                              .back = plate.Get<Image>(),
                              .image = &plate.AddChild("part").Add<Image>(),
                              .text = &Words(slot, "", {0, 0}, {53, 22}, Ink, 7),
                              .price = &Words(button, "", {0, 1}, {44, 14}, Cream, 9),
                              .button = &button});
    }
}

static void BuildLogbookSeparator(Node& node)
{
    Hang(node, 22);
    LogbookViewItemSeparator& item = node.Add<LogbookViewItemSeparator>();
    item.imageBar = &Picture(node, "logbook_rope");
    item.imageBar->Get<Image>()->Kind = ImageKind::Tiled;
    item.imageBar->SetAnchors({0, 0.5f}, {1, 0.5f});
    item.imageBar->SetSizeDelta({-60, 5});
    Picture(*item.imageBar, "logbook_knot");
}

static void BuildCloseItem(Node& node)
{
    Hang(node, 36);
    LogbookViewItemClose& item = node.Add<LogbookViewItemClose>();
    Label& words = Words(node, "", {}, {}, Claret);
    words.Object->Stretch();
    words.CatchesInput = true;
    words.Object->Add<Localize>(Texts::Close, "<i><b><sprite name=icons_exit_log></b></i><space=5>{0}");
    node.Add<Button>().Clicked.Add(&item, &LogbookViewItemClose::OnClick);
}

// ---- The page ----

static ScrollView& AddHistory(Node& page)
{
    Node& window = page.AddChild("history");
    window.Stretch();
    window.SetPosition({3, 0});
    window.SetSizeDelta({-36, -18});
    window.Add<Graphic>(); // catches the finger between the bubbles
    window.Add<RectMask>();
    ScrollView& scroll = window.Add<ScrollView>();
    scroll.Content = &window.AddChild("content");
    scroll.Content->SetAnchors({0, 0}, {1, 0});
    scroll.Content->SetPivot({0.5f, 0});
    return scroll;
}

static RawImage* AddMap(Node& logbook)
{
    Node& map = logbook.AddChild("map");
    map.SetActive(false);
    return &map.Add<RawImage>(Assets::Texture("pictures/map.png"));
}

void AddLogbook(DialogCanvas& canvas, RawImage* map)
{
    Pool& views = Pool::Named("views");
    views.Register("LogbookViewItemLocation", &BuildLocationItem);
    views.Register("LogbookViewItemAnimation", &BuildAnimationItem);
    views.Register("StoryEnding", &BuildEnding);
    views.Register("LogbookViewItemChoice", &BuildChoiceItem);
    views.Register("LogbookChoiceButton", &BuildChoiceButton);
    views.Register("LogbookPartShopAddon", &BuildPartShop);
    views.Register("LogbookViewSeparator", &BuildLogbookSeparator);
    views.Register("LogbookViewItemClose", &BuildCloseItem);

    canvas.mainContainer->AddChild("logbook",
                                   [&](Node& node)
                                   {
                                       LogbookView& logbook = node.Add<LogbookView>();
                                       logbook.dialogCanvas = &canvas;
                                       logbook.preventClicks = true;
                                       logbook.background = &Piece(node, "logbook_page", {}, {});
                                       logbook.scrollRect = &AddHistory(node);
                                       logbook.textureMapReference = map ? map : AddMap(node);
                                   });
}

}
