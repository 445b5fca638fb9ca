#include "shop/PartPurchase.h"

#include "rules/helpers/BaseExtension.h"
#include "rules/settings/GlobalSettings.h"
#include "rules/shop/MissingManager.h"
#include "rules/shop/ShopManager.h"
#include "ui/dialogs/ConfirmationView.h"

#include <cmath>

namespace ThornwakeIsland
{

void BuyPart(Data::Base* part, std::function<bool()> isWanted, std::function<void()> paid)
{
    Logic::ShopCostGain* pair = isWanted() ? ShopManager::GetCostGainForObject(part) : nullptr;
    if (!pair || !pair->CostItemModifier) return;
    auto commit = [=](bool yes)
    {
        if (yes && isWanted() && ShopManager::TryToPay(ShopManager::GetCostGainForObject(part))) paid();
    };
    int price = std::abs(int(std::floor(Logic::BaseExtension::Add(*pair->CostItemModifier).Current)));
    auto priceNow = [=] { return isWanted() ? price : 0; };
    if (!ShopManager::CanPay(pair))
    {
        MissingManager::Info missing = MissingManager::Buy(&*pair->CostItemModifier, true);
        missing->GemsNow = priceNow;
        missing->Callback = [commit] { commit(true); }; // the player has said yes by then
        return;
    }
    if (price <= GlobalSettings::GetValue(GlobalSettings::RUSH_CONFIRM_THRESHOLD)) return commit(true);
    ConfirmationView::Show(commit, priceNow, part);
}

}
