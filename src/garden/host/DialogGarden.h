#pragma once

#include "garden/host/GardenHost.h"

namespace ThornwakeIsland
{

// The island's summer garden, behind the gate in the camp.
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
