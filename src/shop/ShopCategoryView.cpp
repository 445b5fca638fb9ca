#include "shop/ShopCategoryView.h"

#include "engine/input/Toggle.h"
#include "engine/layout/GridLayout.h"
#include "ui/views/BuildTabView.h"

#include <cmath>

namespace ThornwakeIsland
{

bool ShopCategoryView::IsOn() const
{
    return tab->toggle->IsOn();
}

void ShopCategoryView::Init()
{
    tab->toggle->Changed.Add(this, &ShopCategoryView::Show);
    Refresh();
}

void ShopCategoryView::Show(bool isOn)
{
    Object->SetActive(isOn);
    tab->SetOpen(isOn);
}

void ShopCategoryView::OnResize()
{
    if (!grid) return;
    constexpr float Narrowest = 126;
    float width = grid->Object->Parent()->Size().X, gap = grid->Spacing.X; // the grid itself is never narrower than its columns
    grid->Columns = std::max(int((width + gap) / (Narrowest + gap)), 1);
    grid->CellSize.X = std::floor((width + gap) / float(grid->Columns) - gap);
}

}
