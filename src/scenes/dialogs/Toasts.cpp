#include "content/language/Localization.h"
#include "engine/core/Pool.h"
#include "engine/layout/VerticalLayout.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "ui/messages/ToastItem.h"
#include "ui/messages/ToastView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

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

static void ShowToasts(Node&)
{
    ToastView::AddToastMessage(Localization::Get(643), 60);
    ToastView::AddToastMessage(Localization::Get(646), 60);
    ToastView::AddToastMessage(Localization::Get(323), 60);
}

static void RegisterToasts()
{
    Pool::Named("stats").Register("ToastItem", &BuildToastItem);
}

extern const Exhibit Toasts{.Register = &RegisterToasts, .AddTo = &AddToasts, .Pages = {{"ToastItem", &ShowToasts}}};

}
