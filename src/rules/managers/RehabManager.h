#pragma once

#include "rules/managers/LocationManager.h"

namespace ThornwakeIsland::Logic
{

// Sends everybody home to heal who has no energy left, and gives most of it back. Each time anybody falls, all later healings
// take longer.
class RehabManager : public LocationManager<Data::Rehab>
{
public:
    RehabManager();

    // Sends somebody to heal who has no energy left. Who isn't in the game at the moment neither falls nor heals.
    static void LookAfter(Data::Person* person);

    // Takes somebody off their work and lets them heal from now on.
    static void Rehabilitate(Data::Person* person);

    using Places = std::vector<Data::Rehab*>;
    static void Rush(const Places& places);           // healed at the next tick; paid by whoever asks
    static void ReduceHealTime(const Places& places); // for an ad that was watched

private:
    void OnChanged(Data::Base* object);
    void DuringWork(Data::Rehab* place, const People& people) override;
    void AfterWork(Data::Rehab* place, const People& people) override;
};

}
