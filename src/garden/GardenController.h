#pragma once

#include "engine/core/Node.h"
#include "rules/garden/GardenModel.h"

#include <memory>
#include <vector>

namespace ThornwakeIsland::Gardens
{

class GardenBoard;
class GardenStorage;
class ParticleView;
class SnapshotFactory;
struct IBlinkable;

// The garden that is played, as its tiles, pieces and notes know it: what grows there, the level, and where everything is.
class GardenController : public Engine::Component
{
public:
    Growth growth;
    std::unique_ptr<GardenModel> model;

    GardenBoard* board = nullptr;
    std::vector<GardenStorage*> storage;
    GardenStorage* storageMain = nullptr;
    ParticleView* particles = nullptr;
    SnapshotFactory* snapshotFactory = nullptr;

    int Level() const { return model && model->level ? model->level->level : 0; }
    bool IsKnown(const GardenAddition* addition) const { return addition && addition->unlockLevel < Level(); }
    std::string WhenUnlocked(GardenFeature feature) const; // "From level 4", as the player counts
    Engine::Sprite* Surroundings() const;                  // of a bed as large as the level's, or of its shape

    // The goal in the header that counts such a harvest, or null.
    virtual IBlinkable* GetProduceTarget(GardenProduceType) { return nullptr; }

    // The board calls one of these after each move. A hint comes when the player hesitates.
    virtual void EndGame(EndGameType) {}
    virtual void TryCancelAllHighlights() {}
    virtual void TryHighlightingSpecials() {}
    virtual void TryHighlightingUseStorage() {}
    virtual void TryHighlightingDragToStorage() {}

    // The hand that shows how it is done, as long as there is one.
    virtual void AnimateHand(Engine::Node&, Engine::Node&) {}
    virtual void RemoveHand() {}
};

}
