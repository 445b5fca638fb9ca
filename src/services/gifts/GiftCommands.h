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
// Numbers are texts. These are for whoever helps players; the island itself speaks the rule language.
namespace ThornwakeIsland::GiftCommands
{

// Runs them from that one on. Answers the first that couldn't be given, which has to be kept with all behind it: the pirates haven't
// come yet, or nobody sells what was paid for, though a later version of the game may. None when nothing is left of the gift.
std::optional<int> ExecuteItem(const CatalogItem& gift, int from = 0);

// What features above can do, a table each (game/GiftTables.cpp).
inline std::vector<std::span<const GiftCommand>> OfFeatures;

// Whoever shows crates sets this. It gets the whole data, and gives what is in there.
inline std::function<void(const std::string& data)> Paradrop;

}
