#include "Measure.h"
#include "Played.h"

#include "content/reading/Json.h"
#include "engine/core/Stage.h"
#include "rules/settings/GlobalSettings.h"
#include "shop/offers/PackItemView.h"
#include "shop/offers/ValueOfferView.h"
#include "shop/offers/ValuePackManager.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland
{

MEASURE(Offers)
{
    Engine::Stage stage;
    Bench::BeginGame(stage);
    GlobalSettings::SetString("dailyRewardData", R"({"timestamp":20000,"start":1728000000000})");
    ValuePackManager& manager = *ValuePackManager::instance;
    Bench::AtMost("a look at what is offered now", Bench::Milliseconds([&] { manager.UpdateContent(); }), "ms", 0.08);

    ValueOfferView& view = *ValueOfferView::instance;
    view.UpdateContent(manager.Current());
    view.Show();
    stage.Run(1);
    auto lines = view.Object->AllBelow<PackItemView>();
    for (PackItemView* line : lines) line->Object->SetAngle(1); // the pool straightens what it gives out anew
    auto redraw = [&] { manager.UpdateContent(); };
    Bench::AtMost(fmt::format("drawing the {} lines of the offers again", lines.size()), Bench::Milliseconds(redraw), "ms", 0.1);
    auto isNew = [](const PackItemView* line) { return line->Object->Angle() == 0; };
    Bench::AtMost("lines that are taken from the pool for that", double(std::ranges::count_if(lines, isNew)), "", 0);
}

}
