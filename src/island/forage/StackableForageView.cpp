#include "island/forage/StackableForageView.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

void StackableForageView::Add(Data::Forage* potion)
{
    list.push_back(potion);
    SetModel(list.front());
}

void StackableForageView::Remove(Data::Forage* potion)
{
    std::erase(list, potion);
    if (!list.empty()) SetModel(list.front());
}

void StackableForageView::Refresh()
{
    ForageView::Refresh();
    counterText->SetText(fmt::format("<b><sprite name=\"enT\"></b>{}", Count()));
}

void StackableForageView::Clear()
{
    ForageView::Clear();
    list.clear();
}

std::string_view StackableForageView::Name() const
{
    constexpr int HealingPotion = 154;
    return Localization::Get(HealingPotion);
}

}
