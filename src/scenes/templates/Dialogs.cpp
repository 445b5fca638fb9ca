#include "scenes/templates/Dialogs.h"

#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Mask.h"
#include "scenes/Subjects.h"
#include "ui/device/PixelArtCamera.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- Windows ----

Node& Body(DialogView& window)
{
    return *window.Object->Find("body");
}

Label& AddRibbon(Node& window, int title)
{
    Node& ribbon = Piece(window, "title", {0, -1}, {window.Size().X - 64, 24});
    ribbon.SetAnchors({0.5f, 1}, {0.5f, 1});
    return Words(ribbon, title, {0, 2}, {ribbon.Size().X - 36, 16}, Cream);
}

Button& FillPanel(Node& node, int title)
{
    Node& panel = Piece(node, "panel", {}, {});
    panel.Stretch();

    Node& body = node.AddChild("body");
    body.Stretch();
    body.SetSizeDelta({-12, -14});
    body.Add<RectMask>();

    if (title) AddRibbon(node, title);
    Button& close = RoundKey(node, "close", "icons_close", {-6, -4});
    close.Object->SetAnchors({1, 1}, {1, 1});
    return close;
}

void CloseWith(Button& button, DialogView& window)
{
    button.Clicked.Add(&window, &DialogView::PlayButtonClickSound);
    button.Clicked.Add(&window, &DialogView::OnBackButtonClick);
}

// ---- The canvas ----

DialogCanvas& AddDialogs(Node& root)
{
    RegisterTemplates();
    Node& node = root.AddChild("dialogs");
    node.Stretch();
    Canvas& layer = node.Add<Canvas>();
    layer.Layer = SortLayer::Dialogs;
    layer.Order = 1000; // above the shop, which asks by dialogs
    DialogCanvas& canvas = node.Add<DialogCanvas>();
    canvas.dialogCamera = &PixelArtCamera::AddTo(node);
    canvas.dialogCamera->SetEnabled(false);

    canvas.clickPreventer = &node.AddChild("preventer");
    canvas.clickPreventer->Stretch();
    canvas.clickPreventer->Add<Graphic>();
    canvas.mainContainer = &node.AddChild("windows");
    canvas.mainContainer->Stretch();
    Node& shade = canvas.mainContainer->AddChild("shade");
    canvas.shade = &shade.Add<Image>();
    shade.Add<Button>().Clicked.Add(&canvas, &DialogCanvas::OnShadeClicked);

    AddWindows(canvas);
    return canvas;
}

}
