#include "services/outside/IAPCatalog.h"

#include <fmt/format.h>
#include <stdexcept>

namespace ThornwakeIsland
{

namespace
{

struct Row
{
    const char *Sku, *Title, *Code; // the code begins with the tier of its price
    int Gems = 0;
    float Discount = 0;
};
constexpr Row Rows[] = {
    {"gems.first", "t01_hard", "t01_hard", 200},
    {"gems.second", "t02_hard", "t02_hard", 550},
    {"gems.third", "t05_hard", "t05_hard", 1400},
    {"gems.fourth", "t10_hard", "t10_hard", 3000},
    {"gems.fifth", "t20_hard", "t20_hard", 6200},
    {"gems.sixth", "t50_hard", "t50_hard", 16000},
    {"gems.seventh", "t60_hard", "t60_hard", 35000},
    {"gems.disc.05", "t05_disc", "t05_disc", 2400},
    {"gems.disc.10", "t10_disc", "t10_disc", 4800},
    {"gems.disc.20", "t20_disc", "t20_disc", 12000},
    {"valuepack.first.discount", "Value Pack 1 (discount)", "t08_nbp", 0, 0.5f},
    {"valuepack.first", "Value Pack 1", "t16_nbp_no_disc"},
    {"valuepack.second.discount", "Value Pack 2 (discount)", "t15_vp2_discount", 0, 0.5f},
    {"valuepack.second", "Value Pack 2", "t30_vp2_no_disc"},
    {"valuepack.third.discount", "Value Pack 3 (discount)", "t20_vp3_discount", 0, 0.5f},
    {"valuepack.third", "Value Pack 3", "t40_vp3_no_disc"},
    {"valuepack.fourth.discount", "Value Pack 4 (discount)", "t20_vp4_discount", 0, 0.5f},
    {"valuepack.fourth", "Value Pack 4", "t40_vp4_no_disc"},
    {"valuepack.fifth.discount", "Value Pack 5 (discount)", "t08_vp5_discount", 0, 0.5f},
    {"valuepack.fifth", "Value Pack 5", "t16_vp5_no_disc"},
    {"valuepack.sixth.discount", "Value Pack 6 (discount)", "t08_vp6_discount", 0, 0.5f},
    {"valuepack.sixth", "Value Pack 6", "t16_vp6_no_disc"},
    {"valuepack.seventh.discount", "Value Pack 7 (discount)", "t10_vp7_discount", 0, 0.5f},
    {"valuepack.seventh", "Value Pack 7", "t20_vp7_no_disc"},
    {"valuepack.eighth.discount", "Value Pack 8 (discount)", "t03_vp8_discount", 0, 0.5f},
    {"valuepack.eighth", "Value Pack 8", "t06_vp8_no_disc"},
    {"valuepack.first.weak.discount", "Value Pack 1 Weak (discount)", "t08_nbp_2_discount", 0, 0.5f},
    {"valuepack.first.weak", "Value Pack 1 Weak", "t16_nbp_2_no_disc"},
    {"valuepack.ninth.discount", "Value Pack 9 (discount)", "t08_vp9_discount", 0, 0.5f},
    {"valuepack.ninth", "Value Pack 9", "t16_vp9_no_disc"},
    {"valuepack.ninth.weak.discount", "Value Pack 9 Weak (discount)", "t08_vp9_2_discount", 0, 0.5f},
    {"valuepack.ninth.weak", "Value Pack 9 Weak", "t16_vp9_2_no_disc"},
    {"valuepack.hero.man.discount", "Value Pack Hero Man (discount)", "hero_man_discount", 0, 0.5f},
    {"valuepack.hero.man", "Value Pack Hero Man", "hero_man_no_disc"},
    {"valuepack.hero.woman.discount", "Value Pack Hero Woman (discount)", "hero_woman_discount", 0, 0.5f},
    {"valuepack.hero.woman", "Value Pack Hero Woman", "hero_woman_no_disc"},
    {"daily.small", "Daily Pack Small", "t05_dp_small", 0, 0.33f},
    {"daily.medium", "Daily Pack Medium", "t15_dp_medium", 0, 0.33f},
    {"daily.big", "Daily Pack Big", "t30_dp_big", 0, 0.33f},
    {"gempack.small.1", "Daily Gem Pack Small 1", "t05_gempack_small_1"},
    {"gempack.small.2", "Daily Gem Pack Small 2", "t06_gempack_small_2"},
    {"gempack.small.3", "Daily Gem Pack Small 3", "t10_gempack_small_3"},
    {"gempack.medium.1", "Daily Gem Pack Medium 1", "t20_gempack_medium_1"},
    {"gempack.medium.2", "Daily Gem Pack Medium 2", "t25_gempack_medium_2"},
    {"gempack.medium.3", "Daily Gem Pack Medium 3", "t40_gempack_medium_3"},
    {"gempack.big.1", "Daily Gem Pack Big 1", "t50_gempack_big_1"},
    {"gempack.big.2", "Daily Gem Pack Big 2", "t52_gempack_big_2"},
    {"gempack.big.3", "Daily Gem Pack Big 3", "t60_gempack_big_3"},
    {"person.first", "Herald", "t09_person_1"},
    {"person.second", "Michelle", "t06_person_2"},
};

}

IAPCatalog::IAPCatalog()
{
    const std::string prefix = "island.thornwake";
    for (const Row& row : Rows)
        Products.push_back({.title = row.Title,
                            .sku = row.Sku,
                            .gems = row.Gems,
                            .discount = row.Discount,
                            .storeId = prefix + ".google." + row.Code,
                            .otherStoreId = prefix + "." + row.Code});
}

EventFields BillingProduct::GetAnalyticsField(bool success) const
{
    return {{"hard_currency_change", std::to_string(success ? gems : 0)},
            {"type", title},
            {"discount_percent", fmt::format("{}", discount)},
            {"context_of_offer", "StoreFront"}};
}

std::map<std::string, BillingProduct> IAPCatalog::ToDictionary() const
{
    std::map<std::string, BillingProduct> products;
    for (const BillingProduct& product : Products)
        if (!products.emplace(product.sku, product).second) throw std::invalid_argument("two products are sold as " + product.sku);
    return products;
}

}
