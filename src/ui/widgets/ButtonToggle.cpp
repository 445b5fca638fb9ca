#include "ui/widgets/ButtonToggle.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float FadeSeconds = 0.1f;

void ButtonToggle::Set(bool value, bool sendCallback)
{
    if (value == m_IsOn) return;
    m_IsOn = value;
    ShowText();
    PlayEffect(false);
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
        if (instant)
            picture->Color.A = isShown;
        else
            Tweens::Fade(picture, isShown, FadeSeconds);
    };
    fade(graphic, m_IsOn);
    fade(graphicOff, !m_IsOn);
}

void ButtonToggle::OnPointerClick(PointerEvent& pointer)
{
    if (pointer.Button == MouseButton::Left && IsInteractable()) Set(!m_IsOn);
}

}
