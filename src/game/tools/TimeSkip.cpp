#include "game/tools/TimeSkip.h"

#include "engine/input/Slider.h"
#include "engine/letters/Label.h"
#include "rules/work/Hourglass.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;
namespace Hourglass = Data::Hourglass;

void TimeSkip::Skip(float units, int milliseconds)
{
    Hourglass::AddOffset(TimeSpan::FromMilliseconds(double(int(slider->Value() * units)) * milliseconds));
}

void TimeSkip::OnFrame()
{
    TimeSpan played = Hourglass::Duration();
    durationText->SetText(
        fmt::format("<#000000FF>TOTAL TIME\n<#8F2FE3FF>days:{}\n<#2F98E3FF>hours:{}\n<#D9E32FFF>min:{}\n<#E3412FFF>sec:{}", played.Days(),
                    played.Hours(), played.Minutes(), played.Seconds()));
}

}
