#include "ui/dialogs/PartPopupView.h"

#include "content/records/DescriptionInfo.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "engine/draw/Image.h"
#include "engine/draw/Label.h"
#include "engine/input/Button.h"
#include "rules/helpers/BaseExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "shell/game/GameMember.h"
#include "ui/dialogs/ConfirmationView.h"
#include "ui/dialogs/GameNavigation.h"
#include "ui/text/DisplayUtil.h"

#include <cmath>

namespace ThornwakeIsland
{

using namespace Engine;

void PartPopupView::SetTarget(Data::Base* object)
{
    target = object;
    Refresh();
}

void PartPopupView::Clear()
{
    target = nullptr;
    costGain = nullptr;
}

static std::string PriceOf(Logic::ShopCostGain* pair)
{
    std::string price;
    for (const ShopManager::PriceTag& tag : ShopManager::GetPriceTags(pair)) price += DisplayUtil::ToString(tag);
    return price;
}

void PartPopupView::Refresh()
{
    auto* item = As<Data::Item>(target);
    costGain = ShopManager::GetCostGainForObject(target);
    buyButton->Object->SetActive(costGain);
    if (costGain) buyText->SetText(PriceOf(costGain));

    const Data::DescriptionInfo* words = item ? item->DescriptionInfo : nullptr;
    titleText->SetText(words ? words->Title.View() : "");
    descriptionText->SetText(words ? words->Description.View() : "");
    image->Override = Data::Collection::GetIcon(target);
    if (image->Override) image->SetNativeSize();
}

void PartPopupView::OnBuy()
{
    if (!costGain || !costGain->CostItemModifier) return;
    if (!ShopManager::CanPay(costGain))
    {
        MissingManager::Info missing = MissingManager::Buy(&*costGain->CostItemModifier, true);
        missing->Callback = [self = Ref(this), part = target]
        {
            if (self && self->target == part) self->OnBuy();
        };
        return;
    }
    int price = std::abs(int(std::floor(Logic::BaseExtension::Add(*costGain->CostItemModifier).Current)));
    if (price <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) return Commit();
    ConfirmationView::Show(
        [self = Ref(this), part = target](bool yes)
        {
            if (yes && self && self->target == part) self->Commit();
        },
        [price] { return price; });
}

void PartPopupView::Commit()
{
    ShopManager::TryToPay(costGain);
    GameMember::Redraw(Place::BuildView);
    GameNavigation::Back(Object);
}

}
