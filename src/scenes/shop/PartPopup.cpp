#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/core/Pool.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/PartPopupView.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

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

static void RegisterPartPopup()
{
    Pool::Named("views").Register("PartPopupView", &BuildPartPopup);
}

extern const Exhibit PartPopup{
    .Register = &RegisterPartPopup,
    .Pages = {{"PartPopupView", [](Node&) { PartPopupView::CreatePartPopup(Data::Collection::GetObject<Data::Part>("part_clockwork")); }}}};

}
