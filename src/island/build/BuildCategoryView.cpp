#include "island/build/BuildCategoryView.h"

#include "engine/core/Pool.h"
#include "engine/input/ScrollView.h"
#include "engine/layout/Layout.h"
#include "island/build/BuildView.h"
#include "ui/views/BuildTabView.h"

#include <algorithm>
#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void BuildCategoryView::Init()
{
    while (separators.size() + 1 < categories.size())
    {
        Node* line = Pool::Named("views").Spawn("Separator", Content());
        line->SetActive(false);
        separators.push_back(line);
    }
}

Node* BuildCategoryView::Content() const
{
    return scrollRect->Content;
}

int BuildCategoryView::PlaceOf(Data::BuildCategory category) const
{
    return int(std::ranges::find(categories, category) - categories.begin());
}

bool BuildCategoryView::Has(Data::BuildCategory category) const
{
    return std::ranges::find(categories, category) != categories.end();
}

void BuildCategoryView::SetOpen(bool open)
{
    Object->SetActive(open);
    tab->SetOpen(open);
}

// ---- The order of the cards ----

void BuildCategoryView::Add(BuildView& card, int place)
{
    const Data::Tier& tier = *card.Model()->Tier;
    rows.push_back({PlaceOf(tier.Category), tier.Level, tier.Order, place, &card});
}

void BuildCategoryView::Arrange()
{
    std::ranges::sort(rows);
    tab->Object->SetActive(!rows.empty() || (notice && notice->IsActive()));

    int place = 0;
    auto put = [&](Node* node)
    {
        if (node->SiblingIndex() != place) node->SetSiblingIndex(place);
        ++place;
    };
    auto row = rows.begin();
    for (size_t category = 0; category < categories.size(); ++category)
    {
        auto first = row;
        for (; row != rows.end() && row->Category == int(category); ++row) put(row->Card->Object);
        if (category == separators.size()) break;
        Node* line = separators[category];
        line->SetActive(row != first && row != rows.end());
        if (line->IsActive()) put(line);
    }
}

// ---- What is seen of them ----

void BuildCategoryView::OnEnable()
{
    Layout::Now(*Object);                            // until then all cards lie on one heap
    for (const Row& row : rows) row.Card->Refresh(); // they weren't drawn while the page was hidden
}

// There may be a hundred cards. Only those in the window, and their neighbours, are drawn.
void BuildCategoryView::OnLateFrame()
{
    float top = Content()->Position().Y, bottom = top + scrollRect->Object->Size().Y;
    for (const Row& row : rows)
    {
        float above = -row.Card->Object->Position().Y, height = row.Card->Object->Size().Y;
        row.Card->SetSeen(above + 2 * height > top && above - height < bottom);
    }
}

void BuildCategoryView::ScrollTo(const BuildView& card)
{
    Node& content = *Content();
    float window = scrollRect->Object->Size().Y, spare = content.Size().Y - window;
    if (spare <= 0) return;
    float middle = card.Object->Size().Y / 2 - card.Object->Position().Y;
    float target = std::clamp(middle - window / 2, 0.0f, spare);
    if (std::abs(target - content.Position().Y) > window / 2) content.SetPosition({content.Position().X, target});
}

}
