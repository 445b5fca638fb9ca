#pragma once

#include "content/records/Amount.h"
#include "engine/core/Event.h"
#include "ui/stats/StatView.h"

namespace ThornwakeIsland
{

// How much energy a person has left. The bar runs after its value: a second bar behind it shows at
// once where it will end, or where it came from.
class EnergyView : public StatView
{
public:
    static constexpr const char* Template = "EnergyView";

    Engine::Event<> OnSnap; // the bar has arrived

    Data::Energy* Energy() const { return energy; }
    void SetEnergy(Data::Energy* value, bool forceSnap); // not while a transition is shown

    // Runs from what was to what is now; until then other values have to wait.
    void SetEnergyTransition(const Data::Change& before, const Data::Change& after);

    // Stays at what was, until the next SetEnergy, or until a clip calls EnergyChanged: then it runs to what is now.
    void SetOldEnergy(const Data::Change& before);
    void EnergyChanged();

    using StatView::Refresh;
    void Refresh(bool forceSnap);
    void Init() override;
    void Refresh() override;
    void Clear() override;
    void SetBarProgress(Engine::Image* bar, float progress) override;
    void OnLateFrame() override;
    void OnDisable() override { Arrive(); }

private:
    enum Direction
    {
        Falling = -1,
        Resting,
        Rising
    };
    Engine::Routine Pull(Engine::Image* bar, Direction direction);
    void Arrive();
    void ShowAtOnce(float share);
    void WriteText();

    Data::Energy* energy = nullptr;
    float currentEnergy = 0, targetEnergy = 0; // shares of the bar: what is shown, and where it goes
    Direction pulling = Resting;
    bool forceSnap = false;              // the next late frame jumps
    bool personChanged = true;           // the next late frame has to move the bar
    bool disableConstantRefresh = false; // a transition is shown
    bool disableLateUpdate = false;      // an old value is shown
};

}
