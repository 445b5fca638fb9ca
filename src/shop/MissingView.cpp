#include "shop/MissingView.h"

#include "content/language/Localization.h"
#include "content/records/IconInfo.h"
#include "content/records/items/Item.h"
#include "content/records/items/ResourceId.h"
#include "engine/core/Log.h"
#include "engine/core/Pool.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "rules/shop/ShopManager.h"
#include "shop/MissingItemView.h"

#include <cmath>
#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr int ItemsInRow = 3;
static constexpr float HeightWithoutItems = 136, RowHeight = 56;

void MissingView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void MissingView::Show(const MissingManager::Info& info)
{
    if (!info->CanBuy) return Log::Info("Can't buy!");
    if (!instance) return;
    instance->ShowAboveDials();
    MissingManager::OnChange.Remove(instance.Get(), &MissingView::OnChange);
    MissingManager::OnChange.Add(instance.Get(), &MissingView::OnChange);
    instance->currentInfo = info;
    instance->AddItems();
    int rows = (int(instance->viewList.size()) + ItemsInRow - 1) / ItemsInRow;
    instance->Grow(HeightWithoutItems + float(rows) * RowHeight);
}

void MissingView::Close()
{
    if (instance && instance->IsVisible()) instance->Hide();
}

void MissingView::Hide()
{
    MissingManager::OnChange.Remove(this, &MissingView::OnChange);
    DialogView::Hide();
}

void MissingView::OnHideEnd()
{
    DialogView::OnHideEnd();
    ClearItems();
}

void MissingView::Purchase()
{
    if (state == DialogState::OPEN || state == DialogState::OPENING) MissingManager::Purchase(currentInfo, false);
}

void MissingView::OnChange(MissingInfo& info)
{
    if (&info != currentInfo.get()) return; // what was bought has led to the next question
    if (info.CanBuy)
        AddItems();
    else
        Hide();
}

void MissingView::AddItems()
{
    ClearItems();
    auto isGem = [](const MissingItem& line) { return line.Item && line.Item->Id == ResourceId::GEM; };
    const MissingInfo& info = *currentInfo;
    if (info.BuyGems || std::ranges::any_of(info.Cost, isGem))
    {
        MissingItem gems = info.Sum;
        gems.Required -= gems.Available;
        AddItem(gems);
    }
    for (const MissingItem& line : info.Missing)
        if (!isGem(line)) AddItem(line);
    ShowPrice();
}

void MissingView::AddItem(const MissingItem& item)
{
    auto* view = Pool::Named("views").Spawn<MissingItemView>("MissingItem", itemsContainter);
    view->Show(item);
    viewList.push_back(view);
}

void MissingView::ClearItems()
{
    for (MissingItemView* view : viewList) Pool::Named("views").Return(view->Object);
    viewList.clear();
}

void MissingView::ShowPrice()
{
    constexpr int Buy = 206;
    const MissingItem& sum = currentInfo->Sum;
    const Data::IconInfo* icons = sum.Item ? sum.Item->IconInfo : nullptr;
    bool hasPrice = !currentInfo->BuyGems && icons;
    buttonImage->Object->SetActive(!currentInfo->BuyGems || ShopManager::GetClosestGemIAP(float(sum.Required))); // somebody must sell them
    buttonImage->Picture = hasPrice ? payButtonSprite : buyGemsSprite;
    buttonText->Color = hasPrice ? payTextColor : buyGemsTextColor;
    buttonText->SetText(hasPrice ? fmt::format("{}<i><b><sprite name={}></b></i>", std::abs(sum.Required), icons->IconId.View())
                                 : Localization::Get(Buy));
}

}
