#pragma once

#include "scenes/templates/Pieces.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/DialogView.h"

namespace ThornwakeIsland
{

// The canvas of all dialogs, with the dialogs that every screen needs.
DialogCanvas& AddDialogs(Engine::Node& root);

// An empty layer for a dialog of its own look.
template<class View> View& AddLayer(DialogCanvas& canvas, const char* name)
{
    Engine::Node& node = canvas.mainContainer->AddChild(name);
    node.Stretch();
    View& view = node.Add<View>();
    view.dialogCanvas = &canvas;
    return view;
}

// A window of sailcloth with a ribbon, if it has a title, and a button to close it. Its contents stand on Body, where no more
// is seen of them than the panel has room for while it grows.
template<class View> View& AddWindow(DialogCanvas& canvas, const char* name, int title, float width);
Engine::Node& Body(DialogView& window);

// ----

void FillWindow(DialogView& window, int title);

template<class View> View& AddWindow(DialogCanvas& canvas, const char* name, int title, float width)
{
    Engine::Node& node = canvas.mainContainer->AddChild(name);
    node.SetSize({width, 62});
    View& view = node.Add<View>();
    view.dialogCanvas = &canvas;
    FillWindow(view, title);
    return view;
}

}
