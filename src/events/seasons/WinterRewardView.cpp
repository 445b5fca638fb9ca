#include "events/seasons/WinterRewardView.h"

namespace ThornwakeIsland
{

void WinterRewardView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void WinterRewardView::Show()
{
    SetPage(0);
    Grow(350);
}

void WinterRewardView::SetPage(size_t id)
{
    for (size_t page = 0; page < pages.size(); ++page)
    {
        pages[page]->SetActive(page == id);
        buttons[page]->SetActive(page == id);
    }
}

}
