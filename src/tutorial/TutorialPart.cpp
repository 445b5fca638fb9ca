#include "tutorial/TutorialPart.h"

#include "content/records/places/Location.h"

namespace ThornwakeIsland
{

bool TutorialPart::CanDeploy(const Data::Location* location, const Data::Person*) const
{
    return tutorialAction == TutorialAction::DEPLOY && (!location || location->Id == tutorialActionId);
}

}
