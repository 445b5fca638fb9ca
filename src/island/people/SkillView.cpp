/*
 * Draws a skill as an icon, a bar and a number, and glides the bar towards the amount that a
 * change would leave. currentHintAmount is the previewed share of the maximum, with 0 for no
 * preview, currentHintAmountBonus is the change in points, and hintProgress tells how much of it
 * the number already counts. Pull moves them frame by frame, and its callers stop running routines
 * first, so that two pulls don't fight over them.
 */
#include "island/people/SkillView.h"

#include "content/store/Collection.h"
#include "engine/core/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "rules/helpers/BaseExtension.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
using Data::SkillType;

void SkillView::SetSkill(Data::Skill* value)
{
    skill = value;
    Refresh();
}

void SkillView::ChangePull(Data::Skill* value)
{
    skill = value;
    Refresh();
    StopRoutines();
    // The main bar fills from empty up to the present share.
    if (skill) Run(Pull(fullImage, 0, Progress()));
}

void SkillView::Clear()
{
    currentHintAmount = 0;
    StatView::Clear();
}

float SkillView::Progress() const
{
    return Logic::BaseExtension::Progress(skill);
}

void SkillView::Refresh()
{
    StatView::Refresh();
    if (skill) ShowType(skill->Type);
    // Leaves before the text is written, which would read a skill that may be null.
    if (!skill || skill->Max == 0 || skill->Current() == 0)
    {
        statText->SetText("0");
        SetBarProgress(fullImage, 0);
        return;
    }
    DrawBars(nullptr);
    statText->Color = Logic::BaseExtension::IsEqual(skill->Current(), skill->Max) ? textColorFull : textColor;
    WriteText();
}

void SkillView::ShowType(SkillType type)
{
    struct Kind
    {
        SkillType Type;
        const char *Icon, *Bar;
    };
    static constexpr Kind Kinds[] = {
        {SkillType::Explore, "exT", "general_bar_blue"},
        {SkillType::Forage, "frT", "general_bar_green"},
        {SkillType::Build, "buT", "general_bar_yellow"},
        {SkillType::Fight, "fiT", "general_bar_purple"},
    };
    // The sprites are looked up only when the type changes.
    if (type == shownType) return;
    shownType = type;
    for (const Kind& kind : Kinds)
        if (kind.Type == shownType)
        {
            SetIconSprite(Data::Collection::GetIcon(kind.Icon));
            SetFullSprite(Sprites::Get(kind.Bar));
        }
}

void SkillView::DrawBars(const Image* pulled)
{
    // With 0.6 now and a hint of 0.4, the main bar shrinks to 0.4 and the other marks 0.6 as a
    // loss. With a hint of 0.8 they show 0.6 and 0.8.
    float now = Progress(), then = currentHintAmount;
    bool isLoss = then != 0 && then < now;
    if (pulled == fullImage)
    {
        SetBarProgress(fullImage, then);
        SetBarProgress(energyDifImage, 0);
        return;
    }
    SetBarProgress(fullImage, isLoss ? then : now);
    if (!energyDifImage) return;
    energyDifImage->Override = isLoss ? negativeDif : nullptr;
    SetBarProgress(energyDifImage, isLoss ? now : then);
}

void SkillView::WriteText()
{
    float current = skill->Current(), raw = skill->RawCurrent;
    // With 5 points, a bonus of 3 and half the way done, this is 6.5, shown as 6.
    float value = showRawInstead ? raw : current + currentHintAmountBonus * std::clamp(hintProgress, 0.f, 1.f);
    bool isAbove = raw > current ? raw + currentHintAmountBonus > skill->Max : hintOverflowing;
    statText->SetText(fmt::format("{}{}", int(std::floor(value)), isAbove ? "<color=#110900>+" : ""));
}

void SkillView::SetFutureAmount(float positive, float negative, bool snap)
{
    if (!skill || (!snap && !Object->IsShown())) return;
    // With 8 of 10 points and 5 to come, the sum is cut to 10, so future is 2 and the bar goes to
    // 1. As 2 is less than 5, the hint overflows.
    float future = std::clamp(skill->RawCurrent - negative + positive, 0.f, skill->Max) - skill->Current();
    float to = skill->Max > 0 ? (skill->Current() + future) / skill->Max : 0;
    StopRoutines();

    if (snap)
    {
        wouldHintOverflow = hintOverflowing = false;
        currentHintAmount = positive == 0 && negative == 0 ? 0 : to;
        currentHintAmountBonus = future;
        hintProgress = 1;
        DrawBars(nullptr);
        WriteText();
        return;
    }
    currentHintAmountBonus = future;
    wouldHintOverflow = future < positive - negative;
    // A new preview goes on from where the last one stands, not from the present share.
    Run(Pull(energyDifImage, currentHintAmount == 0 ? Progress() : currentHintAmount, to));
}

Routine SkillView::Pull(Image* bar, float from, float to)
{
    static constexpr float Duration = 0.33f;
    hintOverflowing = false;
    if (from == to)
    {
        SetBarProgress(bar, 0);
        WriteText();
        co_return;
    }
    for (float left = Duration; left > 0; left -= Time::Delta())
    {
        hintProgress = 1 - left / Duration;
        currentHintAmount = from + (to - from) * hintProgress;
        DrawBars(bar);
        WriteText();
        co_await NextFrame();
    }
    // The loop ends short of the full way, so the exact end is set here. A hint's plus sign waits
    // until then.
    hintOverflowing = wouldHintOverflow;
    hintProgress = 1;
    currentHintAmount = to;
    DrawBars(bar);
    WriteText();
}

}
