/*
 * Builds the window that asks before progress is reset, and shows it at its first or second
 * question. The picture, the text and the node with both answers go to ResetProgressView, so the
 * answers can be hidden together.
 */
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "settings/ResetProgressView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddStartAgain(DialogCanvas& canvas)
{
    constexpr int Title = 30775;
    ResetProgressView& view = AddWindow<ResetProgressView>(canvas, "start again", Title, 240);
    Node& body = Body(view);
    view.kettle = &Picture(body, "steam_engine_kettle", {0, 66});
    view.description = &Words(body, "", {0, 16}, {200, 44});
    view.answers = &body.AddChild("answers");
    Button& yes = Key(*view.answers, "yes", Texts::Yes, {0, -88}, {192, 30}, "card");
    yes.Object->Find("words")->Get<Label>()->Color = Brick;
    yes.Clicked.Add(&view, &ResetProgressView::OnYesClick);
    Key(*view.answers, "no", Texts::No, {0, -46}, {192, 36}).Clicked.Add(&view, &ResetProgressView::OnNoClick);
    view.Object->Find("close")->SetActive(false); // it wants an answer
}

// Opens the window and then taps yes as often as told: 0 stays at the first question, 1 goes on to
// the second. The number must not be negative, since the loop stops only at zero.
static void Ask(int yesses)
{
    ResetProgressView::instance->Show();
    while (yesses--) ResetProgressView::instance->OnYesClick();
}

extern const Exhibit StartAgain{
    .AddTo = &AddStartAgain,
    .Pages = {{"ResetProgressView first question", [](Node&) { Ask(0); }}, {"ResetProgressView second question", [](Node&) { Ask(1); }}}};

}
