#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "ui/dialogs/ConfirmationView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddConfirmation(DialogCanvas& canvas)
{
    ConfirmationView& view = AddWindow<ConfirmationView>(canvas, "confirmation", 0, 240);
    view.textDescription = &Words(Body(view), "", {0, 26}, {196, 70});
    Key(Body(view), "yes", Texts::Yes, {-50, -46}, {92, 30}, "button_gem").Clicked.Add(&view, &ConfirmationView::OnClickOk);
    Key(Body(view), "no", Texts::No, {50, -46}, {92, 30}).Clicked.Add(&view, &ConfirmationView::OnClickCancel);
}

extern const Exhibit Confirmation{.AddTo = &AddConfirmation,
                                  .Pages = {{"ConfirmationView", [](Node&) { ConfirmationView::Show({}, [] { return 1250; }); }}}};

}
