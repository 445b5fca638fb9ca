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

// A handle for places that fill with work. It shows how much is done, how long the rest takes, and
// what the person whose card is held over it would add. When gems finish the work, the time runs down.
class WorkHandleView : public HorizontalHandleView
{
public:
    Engine::Particles *rushParticleSystem = nullptr, *rushEndParticleSystem = nullptr; // from the scene: for a rush, and its end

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

    const Data::SkillType skill; // the skill that the work there asks for
};

}
