#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "content/store/Collection.h"
#include "rules/shop/DailyRewardContent.h"
#include "scenes/Subjects.h"
#include "scenes/templates/Dialogs.h"
#include "shop/offers/DailyRewardView.h"

namespace ThornwakeIsland
{

using namespace Engine;
using namespace Pieces;

static void AddDailyParcel(DialogCanvas& canvas)
{
    constexpr int OpenIt = 42809;
    DailyRewardView& view = AddWindow<DailyRewardView>(canvas, "daily parcel", 0, 232);
    view.swellsFrom = 0.2f;
    view.dayText = &AddRibbon(*view.Object, 0);
    Node& body = Body(view);
    Node& well = Piece(body, "well", {0, 42}, {116, 100});
    view.pack = Picture(well, "parcel_common", {0, 8}).Get<Image>();
    view.rewardTypeText = &Words(well, "", {0, -38}, {104, 14}, Claret, 9);
    view.collectButton = &Key(body, "open", OpenIt, {0, -36}, {150, 38});
    view.collectButton->Clicked.Add(&view, &DailyRewardView::OnCollect);
    view.rewardAmountText = &Words(body, "", {0, -36}, {150, 24}, Fern, 16);

    view.nextRewardText = &Words(body, "", {-36, -86}, {84, 14}, Claret, 9);
    view.nextRewardText->Alignment = Align::Right;
    Node& next = Picture(body, "parcel_common", {30, -86});
    next.SetScale({0.5f, 0.5f});
    view.nextRewardImage = next.Get<Image>();
}

static void ShowDailyParcel(Node&)
{
    DailyRewardView& view = *DailyRewardView::instance;
    view.Reward = [](DailyRewardType type)
    {
        Data::ItemModifier gems;
        gems.Item = Data::Collection::GetObject<Data::Item>(ResourceId::GEM);
        gems.Current = type == DailyRewardType::Epic ? 20 : 10;
        return gems;
    };
    view.Show(7, DailyRewardType::Rare, DailyRewardType::Epic);
}

extern const Exhibit DailyParcel{.AddTo = &AddDailyParcel, .Pages = {{"DailyRewardView", &ShowDailyParcel}}};

}
