#include "engine/core/Pool.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "settings/LanguageItem.h"
#include "settings/LanguageView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void BuildLanguageItem(Node& node)
{
    node.SetSize({0, 30});
    Node& key = Piece(node, "button", {}, {});
    key.Stretch();
    LanguageItem& item = node.Add<LanguageItem>();
    item.text = &Words(node, "", {0, 1}, {180, 20});
    Button& button = node.Add<Button>();
    button.Picture = key.Get<Image>();
    button.Clicked.Add(&item, &LanguageItem::OnClick);
}

static void AddLanguages(DialogCanvas& canvas)
{
    constexpr int Language = 30770;
    LanguageView& view = AddWindow<LanguageView>(canvas, "languages", Language, 248);
    view.scrollRect = &Scroll(Body(view), {0, -8}, {210, 376}, 7);
}

static void Register()
{
    Pool::Named("views").Register("LanguageItem", &BuildLanguageItem);
}

extern const Exhibit Languages{
    .Register = &Register, .AddTo = &AddLanguages, .Pages = {{"LanguageItem", [](Node&) { LanguageView::instance->ShowDelayed(0); }}}};

}
