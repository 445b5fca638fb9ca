#include "events/pirates/PirateGifts.h"
#include "hunt/HuntGifts.h"
#include "services/gifts/GiftCommands.h"
#include "shop/store/StoreGifts.h"
#include "story/StoryGifts.h"

namespace ThornwakeIsland
{

std::vector<std::span<const GiftCommand>> GiftCommands::OfFeatures()
{
    return {StoreGifts(), StoryGifts(), PirateGifts(), HuntGifts()};
}

}
