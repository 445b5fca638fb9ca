#include "garden/board/effects/GardenButton.h"

#include "engine/draw/Image.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

void GardenButton::SetData(int amount, int price, const std::string& whenUnlocked, bool unlocked, bool active)
{
    iconReward->Object->SetActive(unlocked && amount == 0);
    textPrice->Object->SetActive(unlocked);
    textLocked->Object->SetActive(!unlocked);
    textPrice->SetText(amount > 0 ? fmt::format("{}x", amount) : fmt::format("{}", price));
    textLocked->SetText(whenUnlocked);
    button->Interactable = active && unlocked;
    buttonImage->Override = button->Interactable ? nullptr : disabledButton;
    button->Picture = button->Interactable ? buttonImage : nullptr; // the other plate is faint already
    buttonImage->Shade = {};
}

}
