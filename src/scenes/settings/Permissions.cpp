/*
 * Builds a window with one text and an OK key, and an exhibit that opens it. The title number is
 * 0, unlike in the other setting windows, and the single key leads to the view's own OnOkClick.
 */
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "settings/PermissionsView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddPermissions(DialogCanvas& canvas)
{
    constexpr int WhatFor = 30768;
    PermissionsView& view = AddWindow<PermissionsView>(canvas, "permissions", 0, 240);
    view.swellsFrom = 0.01f;
    Words(Body(view), WhatFor, {0, 24}, {196, 80});
    Key(Body(view), "ok", Texts::Ok, {0, -46}, {100, 30}).Clicked.Add(&view, &PermissionsView::OnOkClick);
}

extern const Exhibit Permissions{.AddTo = &AddPermissions,
                                 .Pages = {{"PermissionsView", [](Node&) { PermissionsView::instance->Show(); }}}};

}
