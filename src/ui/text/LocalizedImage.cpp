/*
 * Picks the entry of the current language each time the component is enabled or Localization
 * raises an update, and applies its picture, size and place.
 */
#include "ui/text/LocalizedImage.h"

#include "content/language/Localization.h"
#include "engine/draw/Image.h"

#include <algorithm>

namespace ThornwakeIsland
{

using namespace Engine;

void LocalizedImage::OnCreate()
{
    image = Object->Get<Image>();
    Localization::OnUpdate.Add(this, &LocalizedImage::OnLocalization);
}

void LocalizedImage::OnEnable()
{
    OnLocalization();
}

void LocalizedImage::OnLocalization()
{
    SwitchImage(Localization::CurrentCode());
}

void LocalizedImage::SwitchImage(std::string_view languageCode)
{
    auto find = [&](std::string_view code) { return std::ranges::find(sprites, code, &LocalizedImageData::languageCode); };
    auto shown = find(languageCode);
    if (!image || shown == sprites.end()) return;
    image->SetEnabled(!shown->disable);
    // The English entry then lends its offset along with its picture, while the asked language has
    // already decided whether anything shows. Without an English entry, the old picture stays and
    // only its place changes.
    if (!shown->sprite)
        if (auto english = find(Localization::DEFAULT); english != sprites.end()) shown = english;
    if (shown->sprite)
    {
        image->Override = shown->sprite;
        Object->SetSize(shown->sprite->Size);
    }
    Object->SetPosition(shown->offset);
}

}
