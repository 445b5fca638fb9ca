#include "scenes/templates/Dialogs.h"

#include "engine/core/Pool.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Mask.h"
#include "engine/input/Button.h"
#include "engine/layout/VerticalLayout.h"
#include "ui/dialogs/ToastItem.h"
#include "ui/dialogs/ToastView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

// ---- Windows ----

Node& Body(DialogView& window)
{
    return *window.Object->Find("body");
}

void FillWindow(DialogView& window, int title)
{
    Node& node = *window.Object;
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
    close.Clicked.Add(&window, &DialogView::PlayButtonClickSound);
    close.Clicked.Add(&window, &DialogView::OnBackButtonClick);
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
    ToastView& toasts = AddLayer<ToastView>(canvas, "toasts");
    VerticalLayout& column = toasts.Object->Add<VerticalLayout>();
    column.Alignment = Align::Center;
    column.Spacing = 4;
}

// ---- All of them ----

DialogCanvas& AddDialogs(Node& root)
{
    Pool::Named("stats").Register("ToastItem", &BuildToastItem);

    Node& node = root.AddChild("dialogs");
    node.Stretch();
    node.Add<Canvas>().Layer = SortLayer::Dialogs;
    DialogCanvas& canvas = node.Add<DialogCanvas>();
    canvas.dialogCamera = &node.AddChild("camera").Add<Camera>();
    canvas.dialogCamera->SetEnabled(false);

    canvas.clickPreventer = &node.AddChild("preventer");
    canvas.clickPreventer->Stretch();
    canvas.clickPreventer->Add<Graphic>();
    Node& shade = node.AddChild("shade");
    shade.Stretch();
    canvas.shade = &shade.Add<Image>();
    shade.Add<Button>().Clicked.Add(&canvas, &DialogCanvas::OnShadeClicked);
    canvas.mainContainer = &node.AddChild("windows");
    canvas.mainContainer->Stretch();

    AddToasts(canvas);
    return canvas;
}

}
