#pragma once

#include "services/gifts/GiftCommand.h"

#include <span>

namespace ThornwakeIsland
{

// What gifts send with the pirates.
std::span<const GiftCommand> PirateGifts();

}
