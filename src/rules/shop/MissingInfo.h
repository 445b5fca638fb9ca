#pragma once

#include "content/records/RecordClasses.h"
#include "rules/helpers/MissingItem.h"

#include <functional>
#include <string>
#include <vector>

namespace ThornwakeIsland
{

// What one price lacks, and what it costs to buy that with gems.
struct MissingInfo
{
    // Works everything out anew from Cost and Extra, with the stocks as they are now.
    void Calculate();

    // Does so when a stock or GemsNow has changed since then, and answers whether one has.
    bool Follow();

    bool IsOver() const; // nothing is missing any more, or nobody asks for it

    std::string ToString() const;

    std::vector<MissingItem> Cost;    // one line for each item of the price
    std::vector<MissingItem> Missing; // what has to be bought for it
    std::vector<MissingItem> Extra;   // more gems that are paid with it, for example for building at once
    MissingItem Sum;                  // all of it in gems, and the gems that are there
    bool CanPay = false;              // the gems are enough
    bool CanBuy = false;              // the shop has everything, and there is room to store it; no longer once it is paid
    bool BuyGems = false;             // the gems are short
    std::function<void()> Callback;   // run once, after a successful purchase
    std::function<bool()> IsWanted;   // where the wish may end before it is paid, as a story's answer; null: it stays
    std::function<int()> GemsNow;     // where the price is in gems and may change: what it is now; 0 when nothing is asked for any more
    Text Id;                          // the place or person it is for, if any
};

}
