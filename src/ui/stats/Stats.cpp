#include "ui/stats/Stats.h"

namespace ThornwakeIsland
{

void Stats::Remove(StatView* view)
{
    auto found = std::ranges::find(list, view);
    if (found == list.end()) return;
    list.erase(found);
    Engine::Pool::Named("stats").Return(view->Object); // what ends with that is told, before Clear forgets who listens
    view->Clear();
}

void Stats::Clear()
{
    while (!list.empty()) Remove(list.front());
}

}
