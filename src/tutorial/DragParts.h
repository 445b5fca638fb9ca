#pragma once

#include "tutorial/TutorialPart.h"

namespace ThornwakeIsland
{

// Castaways are dragged to a place until it is found, built or harvested. The hand rests while they are at work there, and shows it
// again when there is more to do.
class DragPart : public TutorialPart
{
public:
    DragPart(const std::string& place, int text) : TutorialPart(TutorialAction::DEPLOY, place), messageTranslationId(text) {}

    bool CheckEndCondition() override;
    TutorialHint Hint() override;

protected:
    Data::Location* Place() const;
    int messageTranslationId;
};

// Two castaways, each of whom is better at something else, go where they are best: one gathers, one explores.
class SpreadWorkforceTutorialPart : public DragPart
{
public:
    using DragPart::DragPart;

    bool CanDeploy(const Data::Location* location, const Data::Person* person) const override;
    void Begin() override;
    bool CheckEndCondition() override; // somebody has gathered something
    TutorialHint Hint() override;
};

// A site is explored. The step ends when somebody sets out, or when all of it is found, or else at the first progress.
class ExploreTutorialPart : public DragPart
{
public:
    ExploreTutorialPart(const std::string& site, int text, bool onStart, bool onFinish)
        : DragPart(site, text), completeOnStartExplore(onStart), completeOnFinishExplore(onFinish)
    {
    }

    bool CheckEndCondition() override;

private:
    bool completeOnStartExplore, completeOnFinishExplore;
};

// The last way up: the step is over as soon as those who are at work there will find the place.
class LastWayUpPart : public DragPart
{
public:
    using DragPart::DragPart;

    bool CheckEndCondition() override;
};

// Free play, but for shop and settings, until a certain person has fallen. The hand leads that
// person to the place where it will happen, while the others gather what has been chosen.
class KillPersonPart : public DragPart
{
public:
    KillPersonPart(std::string person, const std::string& place, int text) : DragPart(place, text), id(std::move(person)) {}

    bool CanSelect(std::string_view) const override { return true; }
    bool CanOpen(std::string_view what) const override { return what != "people" && what != "settings" && what != "shop"; }
    bool CanDeploy(const Data::Location*, const Data::Person*) const override { return true; }
    bool CheckEndCondition() override;
    TutorialHint Hint() override;

private:
    std::string id;
};

}
