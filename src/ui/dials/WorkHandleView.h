#pragma once

#include "ui/dials/DialHandles.h"

namespace Engine
{
class Particles;
}

namespace ThornwakeIsland
{

class AmountStatView;
class TimeStatView;

// A handle for places that fill with work. It shows how far that is and how long it takes, and what whoever is held over it
// would get done. When gems finish the work, the time runs down.
class WorkHandleView : public HorizontalHandleView
{
public:
    Engine::Particles *rushParticleSystem = nullptr, *rushEndParticleSystem = nullptr; // set by the scene: while it runs down, and then

    explicit WorkHandleView(Data::SkillType skill) : skill(skill) {}

    void OnPersonCardHover(Data::Person* person) override;
    bool IsRushing() const override;

    void Init() override;
    void Refresh() override;
    void OnFrame() override;

protected:
    void OnModelChange() override;
    void OnRush(const Data::ItemModifier& price) override;

    AmountStatView* amountStatView = nullptr;
    TimeStatView* timeStatView = nullptr;

private:
    void RushEnded();

    const Data::SkillType skill; // that the work there asks for
};

}
