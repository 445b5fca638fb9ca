#include "garden/BirdCageInfoView.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddBirdCageInfo(DialogCanvas& canvas)
{
    constexpr int BirdHouse = 30610, IsOpen = 30767;
    BirdCageInfoView& view = AddWindow<BirdCageInfoView>(canvas, "bird cage", BirdHouse, 240);
    Picture(Body(view), "bird_cage", {0, 76});
    Words(Body(view), IsOpen, {0, 4}, {196, 90});
    CloseWith(Key(Body(view), "ok", Texts::Ok, {0, -92}, {100, 30}), view);
}

extern const Exhibit BirdCageInfo{.AddTo = &AddBirdCageInfo,
                                  .Pages = {{"BirdCageInfoView", [](Node&) { BirdCageInfoView::instance->Show(); }}}};

}
