#pragma once

#include "services/gifts/GiftCommand.h"

#include <span>

namespace ThornwakeIsland
{

// A gift can tell a story.
std::span<const GiftCommand> StoryGifts();

}
