#include "ui/stats/PersonSlotStatView.h"

#include "engine/core/Utf8.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"
#include "rules/work/Work.h"
#include "ui/text/DisplayUtil.h"

#include <algorithm>
#include <fmt/format.h>
#include <iterator>

namespace ThornwakeIsland
{

using namespace Logic;

void PersonSlotStatView::OnCreate()
{
    button->Clicked.Add(this,
                        [this]
                        {
                            if (OverrideText.empty() && !taps.TakeInTurn()) return; // where it only counts people, nobody moves up
                            if (auto call = onClick) call(model);
                        });
}

void PersonSlotStatView::OnResize()
{
    activeImage->Object->SetSize(fullImage->Object->Size());
    if (!model) return;
    statText->SetText(""); // a name may find more room now
    Refresh();
}

void PersonSlotStatView::SetModel(Data::Person* person)
{
    model = person;
    onClick = nullptr;
    Refresh();
}

void PersonSlotStatView::SetInteractable(bool on)
{
    button->Interactable = on;
    Refresh();
}

void PersonSlotStatView::Clear()
{
    model = nullptr;
    onClick = nullptr;
    OverrideText.clear();
    UseTime = ShowTime = false;
}

void PersonSlotStatView::Refresh()
{
    button->SetEnabled(model);
    statText->Object->SetActive(model);
    iconImage->Object->SetActive(model);
    mask->SetActive(model && Interactable());
    fullImage->Override = !model ? EmptySlot : Interactable() ? EmptyBackground : DisabledBackground;
    if (!model) return;
    activeImage->Override = Interactable() ? ActiveBackground : DisabledBackground;

    bool isTimed = Interactable() && UseTime;
    Engine::TimeSpan left;
    float share = 1;
    if (isTimed)
    {
        Engine::DateTime end = Work::WorkEnd(model);
        left = end - Data::Hourglass::ProjectedNow();
        share = std::max(0.0f, float(left.TotalSeconds() / (end - Work::WorkStart(model)).TotalSeconds()));
    }
    mask->SetAnchors(mask->AnchorMin(), {share, mask->AnchorMax().Y});

    iconImage->Override = isTimed && ShowTime ? ClockSprite : ExitSprite;
    iconImage->SetNativeSize();
    if (isTimed && ShowTime)
    {
        fmt::memory_buffer words; // unlike a string, it asks for no memory
        fmt::format_to(std::back_inserter(words), "<space=7>{}", DisplayUtil::ToString(left, false, true, true));
        WriteNumber({words.data(), words.size()}); // the clock is wider than the arrow
    }
    else if (!OverrideText.empty())
        WriteNumber(OverrideText);
    else
        WriteName();
}

static std::string Abbreviate(const std::string& name)
{
    size_t space = name.find(' '), initial = 0;
    if (space == name.npos) return name;
    Engine::NextLetter(name, initial);
    return name.substr(0, initial) + "." + name.substr(space);
}

// On narrow cards the first of two names becomes an initial.
void PersonSlotStatView::WriteName()
{
    std::string name = DisplayUtil::ToUpper(model->DescriptionInfo), brief = Abbreviate(name);
    if (statText->Content() == brief) return;
    WriteWords(name);
    if (!statText->Fits()) WriteWords(brief);
}

}
