#pragma once

#include "services/gifts/GiftCommand.h"

#include <functional>
#include <optional>
#include <span>
#include <string>
#include <vector>

// What gifts can do. The data of a catalog item is an object of commands, which run one after the other:
//
//     {"potions": {"num": "3"}, "unlock": {"id": "explore_ridge"}}
//
// Numbers are texts. Only gifts are written like this: the island's own content has the rule language.
namespace ThornwakeIsland::GiftCommands
{

// Runs a gift's commands, beginning with the one of this number. Answers the number of the first that can't be given yet (perhaps the
// pirates haven't come): it and those after it have to be kept for later. Answers nothing when the gift is used up.
std::optional<int> ExecuteItem(const CatalogItem& gift, int from = 0);

// What features above can do, a table each (game/GiftTables.cpp).
inline std::vector<std::span<const GiftCommand>> OfFeatures;

// Lets a crate come down by parachute; set by the window that shows it. It gets the gift's whole data, and gives what is in the crate.
inline std::function<void(const std::string& data)> Paradrop;

}
