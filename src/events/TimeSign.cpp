#include "events/TimeSign.h"

#include "content/language/Localization.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"

#include <algorithm>

namespace ThornwakeIsland
{

void TimeSign::ShowTime(int caption, const std::string& time, double share)
{
    track->SetActive(true);
    bar->SetActive(true);
    textCondition->SetText("");
    textDescription->SetText(Localization::Get(caption));
    textTime->SetText(time);
    fullBar->Object->SetAnchors({0, 0}, {std::clamp(float(share), 0.0f, 1.0f), 1});
}

void TimeSign::ShowCondition(const std::string& condition)
{
    track->SetActive(true);
    bar->SetActive(false);
    textDescription->SetText("");
    textTime->SetText("");
    textCondition->SetText(condition);
}

}
