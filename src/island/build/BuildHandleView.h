#pragma once

#include "ui/dials/WorkHandleView.h"

namespace ThornwakeIsland
{

class LocationPartsView;

// The handle at the lower edge of the screen: the chosen building, and what it still needs.
class BuildHandleView : public WorkHandleView
{
public:
    // Set by the scene.
    Engine::Node* costsContainer = nullptr;
    Engine::Node* costTitle = nullptr;
    LocationPartsView* locationPartsView = nullptr;

    BuildHandleView() : WorkHandleView(Data::SkillType::Build) {}

    Engine::Node* AnimationTarget() const override; // the window: the middle of a high building lies below it
    void Init() override;
    void Refresh() override;

protected:
    void OnModelChange() override;
};

}
