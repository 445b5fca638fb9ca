#include "game/tools/ValuePackInfoExtractor.h"

#include "content/records/places/Location.h"
#include "shop/offers/LuggagePack.h"

#include <algorithm>
#include <fmt/format.h>

namespace ThornwakeIsland::ValuePackInfoExtractor
{

struct Brought
{
    std::string_view Pack;
    const char *First, *Second;
};
static constexpr Brought Luggage[] = {
    {"vp_2", "hat", "tool"}, {"vp_3", "hat", "tool"}, {"vp_4", "tool 1", "tool 2"}, {"vp_5", "weapon", "mech"}, {"vp_6", "wig", "weapon"}};

std::string GetInfo(const LuggagePack& pack)
{
    const LuggagePack::Contents& holds = pack.Holds();
    std::string info = fmt::format("name: {}\nsku: {}", pack.settings.name, pack.storeSKU);
    if (!holds.ShopItem.empty()) return info + "\ngempack: " + holds.ShopItem;
    info += fmt::format("\ndescription: {}\ncharacter id: {}", pack.BundleDescription(), holds.Person);
    if (holds.Gems) info += fmt::format("\ngems: {}\npotions: {}\npotion value: {}", holds.Gems, holds.Potions, LuggagePack::PotionValue);

    auto named = std::ranges::find(Luggage, std::string_view(pack.settings.name), &Brought::Pack);
    for (size_t i = 0; const Data::Location* place : pack.Luggage())
    {
        const char* label = named == std::end(Luggage) ? "place" : i == 0 ? named->First : named->Second;
        info += fmt::format("\n{}: {}", label, place->Id.View());
        ++i;
    }
    return info;
}

}
