#pragma once

#include "rules/managers/LocationManager.h"

namespace ThornwakeIsland::Logic
{

// Sends whoever has no energy left to the rest house, where most of it comes back. Each time somebody falls, healing takes longer from then
// on, for everybody.
class RehabManager : public LocationManager<Data::Rehab>
{
public:
    RehabManager();

    // Sends somebody to the rest house if they have no energy left. People who aren't in the game at the moment are left alone.
    static void LookAfter(Data::Person* person);

    // Takes somebody off their work and lets them heal from now on.
    static void Rehabilitate(Data::Person* person);

    using Places = std::vector<Data::Rehab*>;
    static void Rush(const Places& places);           // all who heal there are well at once. The caller takes the price
    static void ReduceHealTime(const Places& places); // the reward for a postcard that was watched

private:
    void OnChanged(Data::Base* object);
    void DuringWork(Data::Rehab* place, const People& people) override;
    void AfterWork(Data::Rehab* place, const People& people) override;
};

}
