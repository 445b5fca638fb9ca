#pragma once

#include "services/gifts/GiftCommand.h"

#include <span>

namespace ThornwakeIsland
{

// What was bought in the store comes as a gift, too.
std::span<const GiftCommand> StoreGifts();

}
