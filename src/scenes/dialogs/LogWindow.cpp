#include "engine/core/Log.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/VerticalLayout.h"
#include "game/tools/RuntimeLog.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddLogWindow(DialogCanvas& canvas)
{
    RuntimeLog& view = AddWindow<RuntimeLog>(canvas, "log window", 0, 260);
    view.scrollrect = &Scroll(Body(view), {0, 0}, {232, 396}, 0);
    view.scrollrect->Content->Get<VerticalLayout>()->FitChildren.Height = true;
    view.content = &Words(*view.scrollrect->Content, "", {}, {232, 20}, Ink, 8);
    view.content->Alignment = Align::Left;
    view.content->TooLong = Overflow::Show;
}

static void ShowLogWindow(Node&)
{
    RuntimeLog::Listen();
    Log::Info("The kettle is singing.");
}

extern const Exhibit LogWindow{.AddTo = &AddLogWindow, .Pages = {{"RuntimeLog", &ShowLogWindow}}};

}
