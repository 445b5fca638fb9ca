#include "ui/messages/PopupManagerView.h"

#include "ui/dialogs/DialogCanvas.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/views/GameMember.h"

namespace ThornwakeIsland
{

using namespace Engine;

void PopupManagerView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
    GameMember::Join(Place::Popups, this);
}

void PopupManagerView::Prepare(PopupView& popup, std::string_view key)
{
    popup.Object->Name = key;
    popup.Init();
}

void PopupManagerView::Show()
{
    dialogCanvas->SetDialogCamera(useDialogCamera, disableUICamera);
    DialogView::Show();
}

void PopupManagerView::DestroyPopup(PopupView* popup)
{
    dict.erase(popup->Object->Name);
    popup->Clear();
    Pool::Named("views").Return(popup->Object);
    if (dict.empty()) Hide();
}

void PopupManagerView::OnShadeClick()
{
    for (auto& [key, popup] : std::unordered_map(dict)) GameNavigation::Back(popup->Object);
}

void PopupManagerView::Unload()
{
    for (auto& [key, popup] : std::unordered_map(dict)) DestroyPopup(popup);
}

}
