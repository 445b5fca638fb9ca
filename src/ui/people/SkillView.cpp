/*
 * Draws one skill as two bars and a number, with a preview of a change laid over it.
 * SetFutureAmount works out the difference and Preview moves futureAmount there step by step,
 * calling Refresh each time, so bars and text read the same state. ChangePull uses Grow instead,
 * which moves the front bar directly until a last Refresh.
 */
#include "ui/people/SkillView.h"

#include "engine/core/Time.h"
#include "engine/draw/Canvas.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/helpers/PersonExtension.h"
#include "ui/text/FontManager.h"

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

void SkillView::Clear()
{
    StopRoutines();
    futureAmount = 0;
    hintOverflowing = false;
}

void SkillView::Refresh()
{
    if (skill) ShowType(skill->Type);
    DrawBars();
    WriteText();
}

void SkillView::ShowType(SkillType type)
{
    struct Kind
    {
        SkillType Type;
        const char* Bar;
        const char* Text; // a style
    };
    static constexpr Kind Kinds[] = {
        {SkillType::Explore, "general_bar_blue", "bar_blue"},
        {SkillType::Forage, "general_bar_green", "bar_green"},
        {SkillType::Build, "general_bar_yellow", "bar_orange"},
        {SkillType::Fight, "general_bar_purple", "bar_red"},
    };
    if (type == shownType) return;
    shownType = type;
    // A type that isn't in the table keeps the icon and colours shown before.
    for (const Kind& kind : Kinds)
        if (kind.Type == shownType)
        {
            SetIconSprite(Logic::SkillExtension::Icon(type));
            SetFullSprite(Sprites::Get(kind.Bar));
            statText->Color = FontManager::GetShaderColor({kind.Text});
        }
}

// The bar in front shows what is sure, the one behind it what would be gained or lost.
void SkillView::DrawBars()
{
    float now = 0, then = 0;
    if (skill && skill->Max > 0)
    {
        now = skill->Current() / skill->Max;
        then = (skill->Current() + futureAmount) / skill->Max;
    }
    // With 6 of 10 and a preview of -2 the front bar is at 0.4 and the one behind at 0.6, in the
    // sprite for losses. With +2 they are at 0.6 and 0.8.
    SetBarProgress(fullImage, std::min(now, then));
    SetBarProgress(energyDifImage, std::max(now, then));
    if (energyDifImage) energyDifImage->Override = then < now ? negativeDif : nullptr;
}

void SkillView::WriteText()
{
    if (!skill) return statText->SetText("0");
    float current = skill->Current(), raw = skill->RawCurrent;
    // A raw value above the counted one earns the plus by itself, if the preview doesn't bring it
    // back to the maximum. Otherwise the plus waits for the end of a preview.
    bool isAbove = raw > current ? raw + futureAmount > skill->Max : hintOverflowing;
    statText->SetText(fmt::format("{}{}", Whole(showRawInstead ? raw : current + futureAmount), isAbove ? "<color=#110900>+" : ""));
}

// ---- What moves ----

void SkillView::SetFutureAmount(float positive, float negative, bool snap)
{
    if (!skill || (!snap && !Object->IsShown())) return;
    // Starts from the raw value, so what lies above the maximum is used up first: raw 12, counted
    // 10, maximum 10 and a loss of 3 give 9 - 10 = -1.
    float to = std::clamp(skill->RawCurrent - negative + positive, 0.f, skill->Max) - skill->Current();
    StopRoutines();
    hintOverflowing = false;
    // From 8 of 10 a gain of 5 adds only 2, and 2 < 5 marks the overflow.
    wouldOverflow = to > 0 && to < positive - negative;
    if (snap)
    {
        futureAmount = to;
        Refresh();
    }
    else
        Run(Preview(to));
}

static constexpr float Seconds = 0.33f;

Routine SkillView::Preview(float to)
{
    float from = futureAmount;
    // With nothing to move the loop is skipped, but the hint and the last drawing still follow.
    for (float left = from == to ? 0 : Seconds; left > 0; left -= Time::Delta())
    {
        futureAmount = to + (from - to) * left / Seconds;
        Refresh();
        co_await NextFrame();
    }
    futureAmount = to;
    hintOverflowing = wouldOverflow;
    Refresh();
}

void SkillView::ChangePull(Data::Skill* value)
{
    // Ends a running preview first; it would otherwise redraw the bars while they grow.
    Clear();
    SetSkill(value);
    if (skill) Run(Grow());
}

Routine SkillView::Grow()
{
    float to = Logic::BaseExtension::Progress(skill);
    SetBarProgress(energyDifImage, 0);
    for (float left = Seconds; left > 0; left -= Time::Delta())
    {
        SetBarProgress(fullImage, to * (1 - left / Seconds));
        co_await NextFrame();
    }
    Refresh();
}

}
