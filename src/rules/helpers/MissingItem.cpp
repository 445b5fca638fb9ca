#include "rules/helpers/MissingItem.h"

#include "content/records/items/Item.h"

#include <algorithm>
#include <fmt/format.h>
#include <limits>

namespace ThornwakeIsland
{

void MissingItem::Apply()
{
    Satisfied = std::min(Required, Available);
    int64_t left = int64_t(Available) - Required;
    constexpr int64_t Most = std::numeric_limits<int>::max();
    Available = int(std::clamp<int64_t>(left, 0, Most));
    Required = int(std::clamp<int64_t>(-left, 0, Most));
}

std::string MissingItem::ToString() const
{
    std::string_view id = Item && !Item->Id.IsEmpty() ? Item->Id.View() : "null";
    return fmt::format("item:{}, required:{}, available:{}, satisfied:{}, converted:{}", id, Required, Available, Satisfied,
                       Converted ? "True" : "False");
}

}
