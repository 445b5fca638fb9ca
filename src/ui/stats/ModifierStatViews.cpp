#include "ui/stats/ModifierStatViews.h"

#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "ui/text/DisplayUtil.h"

namespace ThornwakeIsland
{

using Data::SkillType;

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
    auto iconOf = [](SkillType skill)
    {
        switch (skill)
        {
        case SkillType::Explore: return "exT";
        case SkillType::Forage: return "frT";
        case SkillType::Build: return "buT";
        case SkillType::Fight: return "fiT";
        default: return "";
        }
    };
    SetIconSprite(modifier ? Data::Collection::GetIcon(iconOf(modifier->Type)) : nullptr);
    SetChange(modifier);
}

}
