#pragma once

#include "garden/host/GardenHost.h"

namespace ThornwakeIsland
{

// The garden behind the kettle.
class DialogGarden : public GardenHost
{
public:
    static inline Engine::Ref<DialogGarden> instance;

    DialogGarden() : GardenHost({Gardens::Season::Summer, AudioUtil::GARDEN, "Garden interstitial"}) {}

    void Save();
    void OnCreate() override;

protected:
    void Start() override;
    void Leave() override { Save(); }
    void OnLevelCompleted(bool isLast) override;

private:
    void OnGift(const Gardens::GardenSaveGame& boosters);
};

}
