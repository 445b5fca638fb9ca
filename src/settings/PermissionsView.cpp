#include "settings/PermissionsView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/device/App.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr const char* WriteExternalStorage = "android.permission.WRITE_EXTERNAL_STORAGE";
static constexpr Vec2 Closed{0.01f, 0.01f};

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
    OnShowStart();
    Tweens::Kill(Object);
    Tweens::Scale(Object, {1, 1}, Seconds).From(Closed).SetEase(Ease::OutBack).OnEnd(this, &PermissionsView::OnShowEnd);
}

void PermissionsView::Hide()
{
    Tweens::Kill(Object);
    OnHideStart();
    Tweens::Scale(Object, Closed, Seconds).SetEase(Ease::InBack).OnEnd(this, &PermissionsView::OnHideEnd);
}

void PermissionsView::OnOkClick()
{
    PlayButtonClickSound();
    Hide();
    App::RequestPermission(WriteExternalStorage);
}

}
