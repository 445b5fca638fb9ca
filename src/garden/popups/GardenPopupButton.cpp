#include "garden/popups/GardenPopupButton.h"

#include "engine/letters/Label.h"

#include <utility>

namespace ThornwakeIsland::Gardens
{

void GardenPopupButton::Init(const std::string& words, std::function<void()> does)
{
    text->SetText(words);
    callback = std::move(does);
}

void GardenPopupButton::OnClick()
{
    if (auto call = std::exchange(callback, {})) call();
}

void GardenPopupButton::Destroy()
{
    callback = {};
    Poolable::Destroy();
}

}
