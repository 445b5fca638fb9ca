#include "tutorial/TutorialPart.h"

#include "content/records/places/Location.h"
#include "engine/core/Log.h"

namespace ThornwakeIsland
{

bool TutorialPart::IsGone(const Data::Base* target, std::string_view id)
{
    if (!target) Engine::Log::Warn("the tutorial leaves out a step: there is no " + std::string(id));
    return !target;
}

bool TutorialPart::CanDeploy(const Data::Location* location, const Data::Person*) const
{
    return tutorialAction == TutorialAction::DEPLOY && (!location || location->Id == tutorialActionId);
}

}
