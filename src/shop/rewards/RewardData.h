#pragma once

#include "engine/core/values/DateTime.h"

namespace ThornwakeIsland
{

// How long players wait between two postcards: 15 seconds after the first, then twice as long each time, up
// to four minutes. After half an hour without any, it begins anew. It belongs to the game that is played.
class RewardData
{
public:
    static RewardData Load();

    bool CanShowAd() const;
    void NextDelay(); // a postcard is shown
    void TryToReset();

    template<class Io> void Fields(Io& field)
    {
        field("ConvertedTime", ConvertedTime);
        field("Delay", Delay);
    }

    float Delay = 0; // seconds

private:
    void Step(float delay);
    Engine::DateTime Time() const;

    double ConvertedTime = 0; // of the last step, in milliseconds since 1970
};

}
