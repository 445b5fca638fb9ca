#include "ui/messages/PopupManagerView.h"

#include "content/records/items/Item.h"
#include "engine/core/Pool.h"
#include "shop/PartPopupView.h"
#include "shop/rewards/BottlePopupView.h"
#include "shop/rewards/RewardBottle.h"
#include "shop/rewards/SteamEnginePopupView.h"
#include "shop/rewards/TimeMashineView.h"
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

template<class T> T* PopupManagerView::Create(std::string_view key, const char* kind)
{
    PopupView*& popup = dict[std::string(key)];
    if (!popup)
    {
        popup = Pool::Named("views").Spawn<T>(kind, container);
        popup->Object->Name = key;
        popup->Init();
    }
    return static_cast<T*>(popup);
}

void PopupManagerView::CreatePartPopup(Data::Part* part)
{
    if (!instance || !part) return;
    instance->Create<PartPopupView>(part->Id.View(), "PartPopupView")->SetTarget(part);
    instance->Show();
}

void PopupManagerView::CreatePopupBottle(RewardBottle* bottle)
{
    if (!instance) return;
    instance->Create<BottlePopupView>(bottle->Object->Name, "BottlePopupView")->Bottle = bottle;
    instance->Show();
}

void PopupManagerView::CreatePopupSteamEngine(TimeMashineView* engine)
{
    if (!instance) return;
    instance->Create<SteamEnginePopupView>(engine->Object->Name, "SteamEnginePopupView")->SteamEngine = engine;
    instance->Show();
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
