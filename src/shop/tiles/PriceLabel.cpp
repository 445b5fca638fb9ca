#include "shop/tiles/PriceLabel.h"

#include "content/language/Localization.h"
#include "engine/letters/Label.h"
#include "shop/store/BillingManager.h"
#include "ui/text/DisplayUtil.h"
#include "ui/text/FontReplace.h"

namespace ThornwakeIsland
{

static std::string Sign(const std::string& currency)
{
    if (currency == "RUB") return "₽";
    return currency == "RMB" || currency == "CNH" ? "元" : currency;
}

void PriceLabel::Show(std::string_view sku)
{
    BillingManager* billing = BillingManager::instance.Get();
    const BillingProduct* offer = billing && billing->IsInitialized() ? billing->GetProductWithSku(std::string(sku)) : nullptr;
    const StoreProduct* product = offer ? offer->product : nullptr;
    bool hasPrice = product && !product->Price.empty();
    constexpr int Get = 206, YoursFor = 46088;
    Stamps = product ? product->Stamps : 0;
    words->SetText(hasPrice ? DisplayUtil::ToUpper(product->Price + " " + Sign(product->Currency))
                            : Localization::Get(Stamps > 0 ? YoursFor : Get));
    if (auto* font = words->Object->Get<FontReplace>()) font->Replace(hasPrice ? "en" : "");
    stamp->SetActive(Stamps > 0);
    number->SetText(std::to_string(Stamps));
}

bool PriceLabel::IsInReach() const
{
    BillingManager* billing = BillingManager::instance.Get();
    return Stamps > 0 && billing && billing->Stamps().value_or(0) >= Stamps;
}

}
