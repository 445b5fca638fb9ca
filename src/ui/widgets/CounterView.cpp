#include "ui/widgets/CounterView.h"

#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

void CounterView::UpdateCount(const Engine::Trackable* source, int value)
{
    counts[source] = value;
    Refresh();
}

int CounterView::GetCount(const Engine::Trackable* source) const
{
    auto found = counts.find(source);
    return found == counts.end() ? 0 : found->second;
}

void CounterView::Refresh()
{
    int count = 0;
    for (auto [source, value] : counts) count += value;
    if (count >= 0) Object->SetActive(count > 0);
    if (count != 0) countText->SetText(std::to_string(count));
}

}
