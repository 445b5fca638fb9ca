#include "content/language/Localization.h"
#include "content/store/Collection.h"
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
    view.subject = &Words(Body(view), "", {0, 51}, {196, 28}, Claret);
    view.textDescription = &Words(Body(view), "", {0, 10}, {196, 54});
    auto addYes = [&](const char* name, const char* look)
    {
        Button& yes = Key(Body(view), name, Texts::Yes, {-50, -46}, {92, 30}, look);
        yes.Clicked.Add(&view, &ConfirmationView::OnClickOk);
        return yes.Object;
    };
    view.pay = addYes("yes", "button_gem");
    view.agree = addYes("agree", "card");
    Key(Body(view), "no", Texts::No, {50, -46}, {92, 30}).Clicked.Add(&view, &ConfirmationView::OnClickCancel);
}

static void AskForBuilding(Node&)
{
    ConfirmationView::Show({}, [] { return 1250; }, Data::Collection::GetObject("build_house_6"));
}

static void AskForNothing(Node&)
{
    constexpr int Friends = 46005, MoveAway = 46150;
    ConfirmationView::Ask(Localization::Get(Friends), Localization::Get(MoveAway), {});
}

extern const Exhibit Confirmation{.AddTo = &AddConfirmation,
                                  .Pages = {{"ConfirmationView", &AskForBuilding}, {"ConfirmationView without a price", &AskForNothing}}};

}
