#include "shop/offers/OfferBuyButtonView.h"

#include "content/language/Localization.h"
#include "engine/draw/Image.h"
#include "engine/letters/Label.h"
#include "shop/store/BillingManager.h"
#include "shop/tiles/PriceLabel.h"

namespace ThornwakeIsland
{

// How a store writes the price of a product; nothing when it doesn't have it.
static std::string PriceOf(const std::string& sku)
{
    BillingManager* store = BillingManager::instance.Get();
    const BillingProduct* product = store ? store->GetProductWithSku(sku) : nullptr;
    if (!product || !product->product) return "";
    return product->product->Stamps ? std::to_string(product->product->Stamps) : product->product->Price;
}

void OfferBuyButtonView::Show(const std::string& sku, const std::string& fullPriceSku, int discount)
{
    constexpr int LessPercent = 42828;
    price->Show(sku);
    ground->Picture = !price->Stamps || price->IsInReach() ? affordable : tooDear;
    std::string fullPrice = PriceOf(fullPriceSku);
    before->SetActive(!fullPrice.empty());
    beforeText->SetText(fullPrice);
    badge->SetActive(discount > 0);
    badgeText->SetText(Localization::Format(LessPercent, {std::to_string(discount)}));
}

}
