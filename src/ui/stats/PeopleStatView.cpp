#include "ui/stats/PeopleStatView.h"

#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

void PeopleStatView::SetText(int count, PeopleStatType type)
{
    peopleText->SetText(DisplayUtil::ToString(type, count));
}

}
