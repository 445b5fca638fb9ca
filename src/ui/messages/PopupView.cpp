#include "ui/messages/PopupView.h"

#include "engine/input/Button.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/messages/PopupManagerView.h"

namespace ThornwakeIsland
{

using namespace Engine;

void PopupView::OnCreate()
{
    closeButton->Clicked.Add(this, &PopupView::OnClose);
}

// The pool outlives the scene, at whose end onBack forgets all listeners.
void PopupView::Init()
{
    GameNavigation::onBack.Remove(this, &PopupView::OnNavigation);
    GameNavigation::onBack.Add(this, &PopupView::OnNavigation);
    GameNavigation::Add(Object);
}

void PopupView::OnNavigation(Node* view)
{
    if (view == Object) Remove();
}

void PopupView::OnClose()
{
    GameNavigation::Back(Object);
}

void PopupView::Remove()
{
    GameNavigation::Remove(Object);
    if (PopupManagerView::instance) PopupManagerView::instance->DestroyPopup(this);
}

}
