#include "ui/stats/ModifierStatViews.h"

#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

void ChangableStatView::SetChange(const Data::Modifier* modifier)
{
    if (modifier && (modifier->Current != 0 || modifier->Max != 0)) change = modifier->Current != 0 ? modifier->Current : modifier->Max;
    Refresh();
}

void ChangableStatView::Refresh()
{
    fullImage->Picture = change >= 0 ? positiveBackgroundSprite : negativeBackgroundSprite;
    statText->SetText(DisplayUtil::ToString(change, 0, showCurrent, showMax, showSign));
}

void SkillModifierStatView::SetSkillModifier(const Data::SkillModifier* modifier)
{
    SetIconSprite(modifier ? Logic::SkillExtension::Icon(modifier->Type) : nullptr);
    SetChange(modifier);
}

}
