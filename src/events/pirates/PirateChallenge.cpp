#include "events/pirates/PirateChallenge.h"

#include "content/records/places/Explore.h"
#include "content/store/Collection.h"
#include "events/pirates/PirateManager.h"
#include "rules/pirates/Pirates.h"

namespace ThornwakeIsland
{

Data::Explore* PirateChallenge::Place()
{
    return Data::Collection::GetObject<Data::Explore>(Pirates::Place);
}

PirateData& PirateChallenge::Data()
{
    return manager.data;
}

void PirateChallenge::Report(bool isCompleted)
{
    manager.HandleChallenge(kind, isCompleted);
}

}
