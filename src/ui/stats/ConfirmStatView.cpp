#include "ui/stats/ConfirmStatView.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "ui/text/FontManager.h"

namespace ThornwakeIsland
{

void ConfirmStatView::SetText(std::string_view text, bool isNumber)
{
    isNumber ? WriteNumber(text) : WriteWords(text);
}

void ConfirmStatView::SetInteractable(bool on)
{
    button->Interactable = on;
    fullImage->Override = on ? FullBackground : DisabledBackground;
    statText->Color = FontManager::GetShaderColor({on ? "light" : "disabled"});
}

}
