#include "ui/stats/StatView.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "ui/text/FontReplace.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void StatView::SetFullSprite(Sprite* sprite)
{
    fullImage->Picture = sprite;
}

void StatView::SetIconSprite(Sprite* sprite)
{
    iconImage->Picture = sprite;
    iconImage->SetEnabled(sprite);
    if (sprite) iconImage->SetNativeSize();
}

int StatView::Whole(float value)
{
    float next = std::ceil(value);
    return int(Logic::BaseExtension::IsEqual(value, next) ? next : std::trunc(value));
}

void StatView::Write(std::string_view text, std::string_view letters)
{
    statText->SetText(text);
    if (auto* font = statText->Object->Get<FontReplace>()) font->Replace(letters);
}

float StatView::BarWidth() const
{
    return fullImage ? std::trunc(fullImage->Object->Parent()->Size().X) : 0;
}

void StatView::SetBarProgress(Image* bar, float progress)
{
    float width = BarWidth();
    if (!bar || width == 0 || std::isnan(progress)) return;
    Node* node = bar->Object;
    node->SetAnchors(node->AnchorMin(), {std::floor(width * progress) / width, node->AnchorMax().Y});
}

}
