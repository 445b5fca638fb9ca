#pragma once

#include "engine/core/Node.h"

#include <string_view>

namespace ThornwakeIsland
{
namespace Data
{
class Location;
class Person;
}

// What the tutorial lets a player do. Its room lies above most of those that need to know: they ask
// by Game, where every gate is open when there is no tutorial.
class TutorialGates : public Engine::Component
{
public:
    static inline Engine::Ref<TutorialGates> gates;

    virtual bool IsActive() const = 0;   // the tutorial leads a newcomer
    virtual bool IsSpeaking() const = 0; // its bubble stands above a card

    virtual bool CanSelect(std::string_view id) const = 0;
    virtual bool CanOpen(std::string_view id) const = 0;
    virtual bool CanUse(std::string_view id) const = 0;
    virtual bool CanDeploy(const Data::Location* location, const Data::Person* person) const = 0;
    virtual bool MustSelectInGroup(std::string_view group) const = 0;
};

}
