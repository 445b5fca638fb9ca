#pragma once

#include "rules/managers/LocationManager.h"

namespace ThornwakeIsland::Logic
{

// The work at sites of the island. A site is discovered first; from then on every run searches it once for its parts.
class ExploreManager : public LocationManager<Data::Explore>
{
public:
    // Lets all open sites be discovered that aren't yet.
    static void Prepare();

    std::optional<Refusal> Refuse(Data::Explore* site, Data::Person* person) override;

private:
    void BeforeWork(Data::Explore* site, const People& people) override;
    void DuringWork(Data::Explore* site, const People& people) override;
};

}
