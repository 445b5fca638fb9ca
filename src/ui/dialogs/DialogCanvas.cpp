#include "ui/dialogs/DialogCanvas.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "ui/device/DeviceHelper.h"
#include "ui/dialogs/DialogView.h"
#include "ui/game/Game.h"
#include "ui/views/GameMember.h"

#include <algorithm>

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
    default: break;
    }
    mainContainer->SetSizeDelta(mainContainer->SizeDelta() - Vec2{0, cut});
    mainContainer->SetPosition({0, -lower});
    Cover(*shade->Object);
}

void DialogCanvas::Cover(Node& node) const
{
    node.Stretch();
    node.SetSizeDelta(-mainContainer->SizeDelta());
    node.SetPosition(-mainContainer->Position());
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
    const bool isAside = // the game's camera has moved for an open dial
        GameMember::IsDialOpen(Place::ForageView) || GameMember::IsDialOpen(Place::LaborView) || GameMember::IsDialOpen(Place::BuildView);
    dialogCamera->SetEnabled(isEnabled || isAside);
    canvas->View = dialogCamera->Enabled() ? dialogCamera : game;
}

Camera* DialogCanvas::Eye() const
{
    return canvas->View ? canvas->View : Game::CurrentCamera();
}

// ---- The shade ----

void DialogCanvas::ShadeShow(Node* window, float delay)
{
    std::erase(shaded, window);
    shaded.emplace_back(window);
    newest.Begin();
    if (delay == 0 || shaded.size() == 1) PlaceShade();
    Tweens::Kill(shade);
    if (delay > 0 && shaded.size() == 1) Tweens::Fade(shade, 0, std::min(FadeSeconds, delay)); // fades the shade of a closed window
    Tweens::Fade(shade, shadeOpacity, FadeSeconds).SetDelay(delay);
    shade->Object->SetActive(true);
}

void DialogCanvas::ShadeHide(Node* window)
{
    std::erase_if(shaded, [window](const Ref<Node>& each) { return !each || each == window; });
    if (!shaded.empty()) return PlaceShade();
    Tweens::Kill(shade);
    Tweens::Fade(shade, 0, FadeSeconds).OnEnd(shade, [this] { shade->Object->SetActive(false); });
}

void DialogCanvas::PlaceShade()
{
    shade->Object->ToFront();
    shade->Object->SetSiblingIndex(shaded.back()->SiblingIndex());
}

void DialogCanvas::OnShadeClicked()
{
    constexpr double Rest = 0.45; // a mouse needn't move to close what it has opened
    if (newest.IsSeen(Rest) && !shaded.empty() && shaded.back()) shaded.back()->Get<DialogView>()->OnShadeClick();
}

bool DialogCanvas::IsShadeSeen() const
{
    constexpr float Seen = 0.2f;
    return shade->Object->IsActive() && shade->Color.A > Seen;
}

// ----

void DialogCanvas::PreventClicks(bool on)
{
    preventers += on ? 1 : -1;
    clickPreventer->SetActive(preventers > 0);
}

}
