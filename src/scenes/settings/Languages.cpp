/*
 * Builds the window for choosing a language and the row for one language. The row goes into the
 * pool by name, and the window gives its view the list to fill.
 */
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
    Node& key = Piece(node, "card", {}, {});
    key.Stretch();
    LanguageItem& item = node.Add<LanguageItem>();
    // Lies over the plain card and stretches with it. The tick is its child, so hiding this one
    // node hides both marks of the chosen language.
    item.chosen = &Piece(node, "card_selected", {}, {});
    item.chosen->Stretch();
    Picture(*item.chosen, "icons_done", {88, 0});
    item.stamp = Picture(node, "stamp_small", {-81, 0}).Get<Image>();
    item.text = &Words(node, "", {14, 1}, {140, 20});
    item.text->Alignment = Align::Left;
    Button& button = node.Add<Button>();
    // The row has no picture of its own, so the button takes that of the card inside.
    button.Picture = key.Get<Image>();
    button.Clicked.Add(&item, &LanguageItem::OnClick);
}

static void AddLanguages(DialogCanvas& canvas)
{
    constexpr int Language = 30770;
    LanguageView& view = AddWindow<LanguageView>(canvas, "languages", Language, 248);
    view.scrollRect = &Scroll(Body(view), {0, -3}, {212, 382}, 5);
}

static void RegisterLanguages()
{
    Pool::Named("views").Register("LanguageItem", &BuildLanguageItem);
}

extern const Exhibit Languages{
    .Register = &RegisterLanguages, .AddTo = &AddLanguages, .Pages = {{"LanguageItem", [](Node&) { LanguageView::instance->Show(); }}}};

}
