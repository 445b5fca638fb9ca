#include "events/pirates/PirateGifts.h"
#include "game/Joining.h"
#include "hunt/HuntGifts.h"
#include "services/gifts/GiftCommands.h"
#include "shop/store/StoreGifts.h"
#include "story/StoryGifts.h"

namespace ThornwakeIsland
{

void JoinGifts()
{
    GiftCommands::OfFeatures = {StoreGifts(), StoryGifts(), PirateGifts(), HuntGifts()};
}

}
