#pragma once

#include "garden/host/GardenHost.h"

#include <memory>

namespace ThornwakeIsland
{

class Garden;

// The gardens that are played in stories. The story goes on when the last bed of its garden is done, or when the player leaves.
class DialogGardenWinter : public GardenHost
{
public:
    static inline Engine::Ref<DialogGardenWinter> instance;

    DialogGardenWinter() : GardenHost({Gardens::Season::Winter, AudioUtil::WINTER_GARDEN, "WinterGarden interstitial"}) {}

    using GardenHost::Show;
    void Show(const std::shared_ptr<Garden>& garden); // closes the summer's first, and waits until a winter's that is open has closed
    void Save();
    void Unload() override;
    void OnCreate() override;

protected:
    void Start() override;
    void Leave() override;
    void OnLevelCompleted(bool isLast) override;
    void OnHideEnd() override;

private:
    void OnGardenStart(const std::shared_ptr<Garden>& garden);

    std::shared_ptr<Garden> storyGarden, nextGarden;
};

}
