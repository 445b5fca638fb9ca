#include "ui/dialogs/DialogCanvas.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "shell/game/Game.h"
#include "ui/device/DeviceHelper.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float FadeSeconds = 0.5f;

void DialogCanvas::OnCreate()
{
    canvas = Object->Get<Canvas>();
    shade->Color = {0, 0, 0, 0};
    shade->Object->SetActive(false);
    clickPreventer->SetActive(false);

    float cut = 0, lower = 0;
    switch (DeviceHelper::LayoutType())
    {
    case DeviceHelper::IphoneDynamicIsland: cut = 48, lower = 17; break;
    case DeviceHelper::IPhoneNotchX: cut = 30, lower = 8; break;
    default: return;
    }
    mainContainer->SetSizeDelta(mainContainer->SizeDelta() - Vec2{0, cut});
    mainContainer->SetPosition({0, -lower});
}

void DialogCanvas::SetDialogCamera(bool enable, bool disableUICamera)
{
    isEnabled = enable;
    disablesMainCamera = disableUICamera;
    UpdateVisibility();
}

void DialogCanvas::UpdateVisibility()
{
    Camera* game = Game::CurrentCamera();
    if (game) game->SetEnabled(!(isEnabled && disablesMainCamera));
    dialogCamera->SetEnabled(isEnabled || GameMember::IsDialOpen(Place::BuildView));
    canvas->View = dialogCamera->Enabled() ? dialogCamera : game;
}

void DialogCanvas::ShadeShow(float delay)
{
    Tweens::Kill(shade);
    Tweens::Fade(shade, shadeOpacity, FadeSeconds).SetDelay(delay);
    shade->Object->SetActive(true);
}

void DialogCanvas::ShadeHide()
{
    Tweens::Kill(shade);
    Tweens::Fade(shade, 0, FadeSeconds).OnEnd(shade, [this] { shade->Object->SetActive(false); });
}

void DialogCanvas::PreventClicks(bool on)
{
    preventers += on ? 1 : -1;
    clickPreventer->SetActive(preventers > 0);
}

}
