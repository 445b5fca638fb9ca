#pragma once

#include "content/language/Texts.h"
#include "engine/draw/Image.h"
#include "engine/draw/pictures/Sprites.h"
#include "engine/input/Button.h"
#include "scenes/templates/Pieces.h"
#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/DialogView.h"

namespace ThornwakeIsland
{

// The canvas of all dialogs, with the dialogs that every screen needs.
DialogCanvas& AddDialogs(Engine::Node& root);

// A window of sailcloth with a ribbon, if it has a title, and a button to close it. Its contents stand on Body, where no more
// is seen of them than the panel has room for while it grows.
template<class View> View& AddWindow(DialogCanvas& canvas, const char* name, int title, float width);
Engine::Node& Body(DialogView& window);

// The ribbon of a window, for those who write it themselves (0).
Engine::Label& AddRibbon(Engine::Node& window, int title);

// The same panel for what is no dialog. Answers the button that shall close it.
Engine::Button& FillPanel(Engine::Node& panel, int title);

// A button that closes a window, as its own one does.
void CloseWith(Engine::Button& button, DialogView& window);

template<class View> View& AddWindow(DialogCanvas& canvas, const char* name, int title, float width)
{
    Engine::Node& node = canvas.mainContainer->AddChild(name);
    node.SetSize({width, 62});
    View& view = node.Add<View>();
    view.dialogCanvas = &canvas;
    CloseWith(FillPanel(node, title), view);
    return view;
}

}
