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
    float Amount; // what was asked for: a stock that is full takes less
    ResourceChangeType Type;
    std::string_view Context, ContextId;
};

// The stocks of the player, and prices, which are amounts of items: a line asks for Max and counts what was paid.
namespace ItemExtension
{

extern Engine::Event<const StockChange&> OnChange; // after every change of a stock

// The one way to change a stock. It is booked under what it happened in, and to what. An item becomes known when the player
// first has some. Answers what really changed.
Data::Change Change(Data::Item* item, const Data::Change& change, ResourceChangeType type, std::string_view context = "Island",
                    std::string_view contextId = "Island");

// Changes a price, in which parts of what is there may be named. It stays one of whole units.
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
int Missing(const Data::ItemModifier& cost); // of a price written as a negative change
MissingItem ToMissingItem(const Data::ItemAmount* line);
MissingItem ToMissingItem(const Data::ItemModifier& cost);

// What is still open of a line, as the negative change that would pay it.
Data::ItemModifier ToModifier(const Data::ItemAmount* line);

// Whether the player couldn't keep so much of the item.
bool IsOverCap(const Data::Item* item, int amount);

// Without any bookkeeping.
void ChangeToFull(Data::Amount* amount);
void ChangeToEmpty(Data::Amount* amount); // to 0, also when its lower bound is higher

}

}
