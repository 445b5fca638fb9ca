#pragma once

#include "content/records/Amount.h"
#include "content/records/Modifier.h"
#include "engine/core/Event.h"
#include "rules/helpers/MissingItem.h"

#include <string_view>

namespace ThornwakeIsland::Logic
{

// Why a stock changes.
enum class ResourceChangeType
{
    Gain,
    Cost,
    Buy
};

struct StockChange
{
    Data::Item* Item;
    float Amount; // how much was to be added; a full stock takes less
    ResourceChangeType Type;
    std::string_view Context, ContextId;
};

// The stocks of the player, and prices, which are amounts of items: a line asks for Max and counts what was paid.
namespace ItemExtension
{

extern Engine::Event<const StockChange&> OnChange; // after every change of a stock

// The one way to change a stock. Whoever collects events is told the context (what happened) and the id of what it happened to. The
// first time that the player has some of an item, the item becomes known. Answers how much the stock really changed.
Data::Change Change(Data::Item* item, const Data::Change& change, ResourceChangeType type, std::string_view context = "Island",
                    std::string_view contextId = "Island");

// Changes a price. The change may name a share of what is there; the price is whole units afterwards, too.
Data::Change Change(Data::ItemAmount* line, Data::ItemAmountModifier& modifier);

// Opens an item of which the player didn't know, and shows it in the bar.
void MakeKnown(Data::Item* item);

// Sets how much of an item the player can keep to the change's Max.
Data::Change SetCap(Data::Item* item, const Data::Change& change);

bool IsPayed(const Data::ItemAmount* line);

// Whether the stock covers what is still open of the line, which is tied to the live item of that id first.
bool CanPay(Data::ItemAmount* line);

// Pays what is open. Answers false, and takes nothing, when the line was paid before or the stock doesn't cover it.
bool Pay(Data::ItemAmount* line, std::string_view context = "Island", std::string_view contextId = "Island");

int Available(const Data::Item* item); // whole units in stock
float Room(const Data::Item* item);    // how much more of it finds room; infinite in a store without limit
int Missing(const Data::ItemAmount* line);
int Missing(const Data::ItemModifier& cost); // how much the stock lacks for a price that is written as a negative change
MissingItem ToMissingItem(const Data::ItemAmount* line);
MissingItem ToMissingItem(const Data::ItemModifier& cost);

// What is still open of a line, as the negative change that would pay it.
Data::ItemModifier ToModifier(const Data::ItemAmount* line);

// Whether the player couldn't keep so much of the item.
bool IsOverCap(const Data::Item* item, int amount);

// Changes an amount alone: nobody is told.
void ChangeToFull(Data::Amount* amount);
void ChangeToEmpty(Data::Amount* amount); // to 0, also when its lower bound is higher

}

}
