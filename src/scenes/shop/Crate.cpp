#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/rewards/RewardView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddCrate(DialogCanvas& canvas)
{
    constexpr int Enclosed = 42827, ParcelForYou = 42826, TakeItAlong = 30785;
    RewardView& view = AddWindow<RewardView>(canvas, "crate", Enclosed, 232);
    Node& body = Body(view);
    Node& well = Piece(body, "well", {0, 54}, {96, 84});
    view.icon = Picture(well, "icons_diamond", {0, 10}).Get<Image>();
    view.amount = &Words(well, "", {0, -26}, {86, 20}, Ink, 15);
    Words(body, ParcelForYou, {0, -18}, {196, 40}, Claret);
    CloseWith(Key(body, "claim", TakeItAlong, {0, -78}, {150, 38}), view);
}

static void ShowCrate(Node&)
{
    RewardView::Paradrop(R"({"paradrop":{"type":"resource","data":{"id":"resource_gem","current":{"min":25,"max":25}}}})");
}

extern const Exhibit Crate{.AddTo = &AddCrate, .Pages = {{"RewardView", &ShowCrate}}};

}
