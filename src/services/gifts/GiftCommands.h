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

// Answers false when the gift couldn't be given and has to be kept: nobody sells what was paid for, or a later version of the game will
// know what to do with it.
bool ExecuteItem(const CatalogItem& gift);

// Whoever shows crates sets this. It gets the whole data, and gives what is in there.
inline std::function<void(const std::string& data)> Paradrop;

}
