#pragma once

#include "engine/core/Node.h"
#include "engine/core/Time.h"

#include <algorithm>

namespace ThornwakeIsland
{

// Which taps on a card's price buy: not the second half of a double tap, nor one that was meant for the card that stood there a
// moment ago.
class CardTaps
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

    // The card shows something else, or was tapped.
    void Begin()
    {
        constexpr double DoubleTap = 1;
        Wait(DoubleTap);
    }

    // Whether a tap counts that comes now.
    bool Take()
    {
        if (Engine::Time::Now() < quietUntil) return false;
        Begin();
        return true;
    }

private:
    void Wait(double seconds) { quietUntil = std::max(quietUntil, Engine::Time::Now() + seconds); }

    Engine::Vec2 place;
    double quietUntil = 0;
};

}
