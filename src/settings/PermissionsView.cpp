#include "settings/PermissionsView.h"

#include "engine/device/App.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* WriteExternalStorage = "android.permission.WRITE_EXTERNAL_STORAGE";

void PermissionsView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void PermissionsView::Check()
{
    if (!App::Permission(WriteExternalStorage)) App::RequestPermission(WriteExternalStorage);
}

void PermissionsView::Show()
{
    constexpr float Height = 180;
    Grow(Height);
}

void PermissionsView::OnOkClick()
{
    PlayButtonClickSound();
    Hide();
    App::RequestPermission(WriteExternalStorage);
}

}
