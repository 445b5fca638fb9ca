#pragma once

#include <functional>

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland
{

// Sells a part for gems. It offers them first when they are short, and asks before many are spent. The player may take long:
// nothing happens any more when the part isn't wanted then, and `paid` is only called when it was paid for.
void BuyPart(Data::Base* part, std::function<bool()> isWanted, std::function<void()> paid);

}
