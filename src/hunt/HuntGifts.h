#pragma once

#include "services/gifts/GiftCommand.h"

#include <span>

namespace ThornwakeIsland
{

// What gifts change in the hunt.
std::span<const GiftCommand> HuntGifts();

}
