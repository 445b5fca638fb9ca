#include "ui/stats/Stats.h"

namespace ThornwakeIsland
{

void Stats::Remove(StatView* view)
{
    auto found = std::ranges::find(list, view);
    if (found == list.end()) return;
    list.erase(found);
    Engine::Pool::Named("stats").Return(view->Object); // listeners hear of what ends with that, before Clear forgets them
    view->Clear();
}

void Stats::Clear()
{
    while (!list.empty()) Remove(list.front());
}

}
