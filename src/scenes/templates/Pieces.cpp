#include "scenes/templates/Pieces.h"

#include "engine/core/Node.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/FitToContent.h"
#include "engine/layout/VerticalLayout.h"
#include "engine/sound/Sound.h"
#include "ui/text/FontReplace.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland::Pieces
{

using namespace Engine;

Node& Picture(Node& parent, const char* picture, Vec2 place)
{
    Node& node = parent.AddChild(picture);
    node.SetPosition(place);
    node.Add<Image>(Sprites::Get(picture)).SetNativeSize();
    return node;
}

Node& Piece(Node& parent, const char* picture, Vec2 place, Vec2 size)
{
    Node& node = Picture(parent, picture, place);
    node.SetSize(size);
    node.Get<Image>()->Kind = ImageKind::Sliced;
    return node;
}

Node& Inside(Node& frame, float edge)
{
    Node& window = frame.AddChild("window");
    window.Stretch();
    window.SetSizeDelta({-edge, -edge});
    window.Add<RectMask>();
    return window;
}

Node& FromTopLeft(Node& node, Vec2 place)
{
    node.SetAnchors({0, 1}, {0, 1});
    node.SetPivot({0, 1});
    node.SetPosition({place.X, -place.Y});
    return node;
}

Node& Bar(Node& parent, Vec2 place, Vec2 size, const char* picture)
{
    Node& room = Piece(parent, picture, place, size).AddChild("room");
    room.Stretch();
    room.SetSizeDelta({-4, -4});
    return room;
}

Image& Fill(Node& room, const char* picture)
{
    Node& fill = Piece(room, picture, {}, {});
    fill.Stretch();
    fill.SetAnchors({0, 0}, {0, 1});
    return *fill.Get<Image>();
}

Label& Words(Node& parent, const std::string& text, Vec2 place, Vec2 size, Rgba color, float letters)
{
    Node& node = parent.AddChild("words");
    node.SetPosition(place);
    node.SetSize(size);
    Label& label = node.Add<Label>(text);
    label.SetSize(letters);
    label.PlainColor = true;
    label.Color = color;
    label.Alignment = Align::Center;
    label.TooLong = Overflow::Shrink;
    node.Add<FontReplace>();
    return label;
}

Label& Words(Node& parent, int text, Vec2 place, Vec2 size, Rgba color, float letters)
{
    Label& label = Words(parent, "", place, size, color, letters);
    label.Object->Add<Localize>(text);
    return label;
}

Button& Key(Node& parent, const char* name, int text, Vec2 place, Vec2 size, const char* picture)
{
    Node& node = Piece(parent, picture, place, size);
    node.Name = name;
    Words(node, text, {0, 1}, size - Vec2{12, 8}, picture == std::string("button_gem") ? Cream : Ink);
    Button& button = Heard(node.Add<Button>());
    button.Picture = node.Get<Image>();
    return button;
}

Graphic& Reach(Node& node, Vec2 size, Vec2 place)
{
    Node& reach = node.AddChild("reach");
    reach.SetPosition(place);
    reach.SetSize(size);
    return reach.Add<Graphic>();
}

Button& RoundKey(Node& parent, const char* name, const char* icon, Vec2 place)
{
    Node& node = Picture(parent, "button_round", place);
    node.Name = name;
    Picture(node, icon, {0, 1});
    Reach(node, {36, 36});
    Button& button = node.Add<Button>();
    button.Picture = node.Get<Image>();
    return button;
}

Button& Heard(Button& button)
{
    button.Clicked.Add(&button, [] { Sound::Play("button_click"); });
    return button;
}

ScrollView& Scroll(Node& parent, Vec2 place, Vec2 size, float spacing)
{
    Node& window = parent.AddChild("list");
    window.SetPosition(place);
    window.SetSize(size);
    window.Add<Graphic>(); // catches the finger between the rows
    window.Add<RectMask>();

    Node& rows = window.AddChild("rows");
    rows.SetAnchors({0, 1}, {1, 1});
    rows.SetPivot({0.5f, 1});
    VerticalLayout& column = rows.Add<VerticalLayout>();
    column.Spacing = spacing;
    column.FitChildren.Width = column.ExpandChildren.Width = true;
    rows.Add<FitToContent>().Fit = {false, true};

    ScrollView& scroll = window.Add<ScrollView>();
    scroll.Content = &rows;
    return scroll;
}

}
