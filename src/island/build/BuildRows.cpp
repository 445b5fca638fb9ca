#include "island/build/BuildRows.h"

#include "content/records/places/Build.h"
#include "engine/draw/Image.h"
#include "rules/helpers/LocationExtension.h"
#include "ui/stats/ItemStatViews.h"

#include <cmath>

namespace ThornwakeIsland::BuildRows
{

void ShowCosts(const Data::Build& build, Stats& rows, Engine::Node& title)
{
    int count = Logic::LocationExtension::IsPayed(&build) ? 0 : build.Cost.Count();
    title.Parent()->SetActive(count > 0);
    title.SetActive(count <= 2);
    while (rows.Count() > count) rows.Remove(0);
    while (rows.Count() < count) rows.Add<ItemAmountStatView>();
    for (int i = 0; i < count; ++i) rows.Get<ItemAmountStatView>(i)->SetItemAmount(build.Cost[i], Logic::ResourceChangeType::Cost);
}

void FitPicture(Engine::Image& picture)
{
    Engine::Node& node = *picture.Object;
    float spare = node.Parent()->Size().Y - node.Size().Y;
    node.SetPosition({0, spare > 0 ? std::floor(-spare / 2) : 0});
}

}
