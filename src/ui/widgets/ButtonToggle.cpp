#include "ui/widgets/ButtonToggle.h"

#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"
#include "engine/draw/clips/ClipPlayer.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float FadeSeconds = 0.1f;

void ButtonToggle::OnCreate()
{
    if (auto* player = Object->GetAbove<ClipPlayer>()) player->Moved.Add(this, &ButtonToggle::OnMovedByClip);
}

// Listeners are told the state once more, because the clip may have shown the other one.
void ButtonToggle::OnMovedByClip()
{
    if (!graphic || Tweens::IsRunning(graphic)) return;
    bool isShownOn = graphic->Color.A > Time::Tolerance;
    if (isShownOn == m_IsOn) return;
    m_IsOn = isShownOn;
    Set(!isShownOn);
}

void ButtonToggle::Set(bool value, bool sendCallback)
{
    if (value == m_IsOn) return;
    m_IsOn = value;
    ShowText();
    PlayEffect(toggleTransition == ToggleTransition::None);
    if (sendCallback) onValueChanged.Raise(m_IsOn);
}

void ButtonToggle::SetText(std::string on, std::string off)
{
    text = std::move(on);
    textOff = std::move(off);
    ShowText();
}

void ButtonToggle::ShowText()
{
    if (buttonText && !text.empty() && !textOff.empty()) buttonText->SetText(m_IsOn ? text : textOff);
}

void ButtonToggle::PlayEffect(bool instant)
{
    auto fade = [&](Graphic* picture, bool isShown)
    {
        if (!picture) return;
        Tweens::Kill(picture);
        instant ? void(picture->Color.A = isShown) : void(Tweens::Fade(picture, isShown, FadeSeconds));
    };
    fade(graphic, m_IsOn);
    fade(graphicOff, !m_IsOn);
}

void ButtonToggle::OnPointerClick(PointerEvent& pointer)
{
    if (pointer.Button == MouseButton::Left) OnSubmit();
}

void ButtonToggle::OnSubmit()
{
    if (Object->IsShown() && IsInteractable()) Set(!m_IsOn);
}

}
