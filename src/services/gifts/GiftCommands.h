#pragma once

#include "services/outside/PlayerBackend.h"

#include <functional>
#include <string>

// What gifts can do. The data of a catalog item is an object of commands, which run one after the other:
//
//     {"potions": {"num": "3"}, "unlock": {"id": "explore_ridge"}}
//
// Numbers are texts. These are for whoever helps players; the island itself speaks the rule language.
namespace ThornwakeIsland::GiftCommands
{

// Answers false when the gift couldn't be given and has to be kept: the pirates haven't come yet, or nobody sells what was paid for,
// though a later version of the game may.
bool ExecuteItem(const CatalogItem& gift);

// Whoever shows crates sets this. It gets the whole data, and gives what is in there.
inline std::function<void(const std::string& data)> Paradrop;

}
