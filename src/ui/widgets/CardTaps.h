#pragma once

#include "engine/core/Node.h"
#include "ui/widgets/SingleTaps.h"

namespace ThornwakeIsland
{

// Which taps on a card's price buy: single ones, and none that was meant for the card that stood there a moment ago.
class CardTaps : public SingleTaps
{
public:
    // To be called each frame: notices when the card has taken another's place.
    void Follow(const Engine::Node& card)
    {
        constexpr double Moment = 0.6;
        if (card.Position() == place) return;
        place = card.Position();
        Wait(Moment);
    }

private:
    Engine::Vec2 place;
};

}
