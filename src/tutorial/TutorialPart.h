#pragma once

#include <string>
#include <string_view>

namespace Engine
{
class Node;
}

namespace ThornwakeIsland
{
namespace Data
{
class Base;
class Location;
class Person;
}

// What the hand shows a newcomer now, and what is said about it.
struct TutorialHint
{
    const Engine::Node* At = nullptr; // it taps there; null: there is nothing to show
    bool IsDrag = false;              // or drags a castaway's card there
    int Text = 0;

    bool operator==(const TutorialHint&) const = default;
};

enum class TutorialAction
{
    NONE,
    OPEN,
    DEPLOY,
    SELECT
};

// A step of the tutorial. While it runs the player may do only what it allows, until the game shows that they did it.
class TutorialPart
{
public:
    TutorialPart(TutorialAction action, std::string id) : tutorialAction(action), tutorialActionId(std::move(id)) {}
    virtual ~TutorialPart() = default;

    virtual bool MustSelectInGroup(std::string_view) const { return false; }
    virtual bool CanSelect(std::string_view id) const { return Allows(TutorialAction::SELECT, id); }
    virtual bool CanOpen(std::string_view id) const { return Allows(TutorialAction::OPEN, id); }
    virtual bool CanDeploy(const Data::Location* location, const Data::Person* person) const; // no location: may be picked up
    virtual bool CanUse(std::string_view) const { return false; }

    virtual void Begin() {}
    virtual void End() {} // also called for a part that never began
    virtual bool CheckEndCondition() = 0;
    virtual TutorialHint Hint() = 0; // as things stand in this frame

    float showDelay = 0; // seconds before the hint comes

protected:
    // Whether the game lacks what the step is about: it is then left out.
    static bool IsGone(const Data::Base* target, std::string_view id);

    bool Allows(TutorialAction action, std::string_view id) const { return tutorialAction == action && tutorialActionId == id; }

    TutorialAction tutorialAction;
    std::string tutorialActionId; // of its place, as a rule
};

}
