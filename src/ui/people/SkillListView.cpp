/*
 * Passes a person's skills and their previews on to one SkillView for each listed type, and dims
 * the views that don't matter at the moment. Highlighting works through two separate things, the
 * fade of the canvas group and the future amount inside the view.
 */
#include "ui/people/SkillListView.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Canvas.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/people/SkillView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using Data::SkillType;

void SkillListView::SetPerson(Data::Person* value)
{
    person = value;
    Refresh();
    // Comes after Refresh, because a view works out its preview from the skill it holds by then.
    SetFutureAmountsToZero(true);
}

void SkillListView::Refresh()
{
    for (const SkillListItem& item : viewList) item.view->SetSkill(Logic::PersonExtension::FindSkill(person, item.type));
}

void SkillListView::Clear()
{
    person = nullptr;
    for (const SkillListItem& item : viewList)
    {
        // The fade has to end first, or it would go on to dim the view after the alpha is set
        // back.
        Tweens::Kill(item.view->canvasGroup);
        item.view->canvasGroup->Alpha = 1;
        item.view->Clear();
    }
}

void SkillListView::Fade(const SkillView& view, bool isLit)
{
    Tweens::Kill(view.canvasGroup);
    Tweens::Fade(view.canvasGroup, isLit ? 1 : 0.15f, 0.3f);
}

void SkillListView::HighliteSkill(SkillType type)
{
    // Naming a single skill tells nothing of amounts, so previews left from HighliteMultipleSkills
    // run back to none.
    SetFutureAmountsToZero(false);
    for (const SkillListItem& item : viewList) Fade(*item.view, type == SkillType::None || type == item.type);
}

void SkillListView::HighliteMultipleSkills(const Modifiers& gains, const Modifiers& losses)
{
    for (const SkillListItem& item : viewList)
    {
        auto find = [&](const Modifiers& modifiers)
        {
            // The first entry of a type counts; further ones of the same type are passed over.
            auto found = std::ranges::find(modifiers, item.type, &Data::SkillModifier::Type);
            return found == modifiers.end() ? nullptr : *found;
        };
        const Data::SkillModifier *gain = find(gains), *loss = find(losses);
        Fade(*item.view, gain || loss);
        item.view->SetFutureAmount(gain ? gain->Current : 0, loss ? loss->Current : 0, false);
    }
}

void SkillListView::SetFutureAmountsToZero(bool snap)
{
    for (const SkillListItem& item : viewList) item.view->SetFutureAmount(0, 0, snap);
}

}
