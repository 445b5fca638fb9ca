#pragma once

#include "events/isles/GlowPiece.h"
#include "rules/isles/DamselVisit.h"

#include <array>

namespace ThornwakeIsland
{

// The damsel's isle on the map: first under a sheet, then a bare site, on which a tower rises part by part. What is new is only
// built when the player looks: until then the isle is marked, and the map flies there.
//
//     stage    0 covered   1 bare site   2 to 8 with the first 1 to 7 parts   9 finished
class DamselIsleView : public Engine::Component
{
public:
    static constexpr int Parts = 7;

    Engine::Image* castleCover = nullptr;
    GlowPiece* castle = nullptr;
    std::array<GlowPiece*, Parts> castleChunks{};

    void Init(int stage);
    void SetStage(int stage);
    void ShowState(const Logic::DamselData& data, Logic::DamselStateType state);
    void Reset(const Logic::DamselData& data); // no tower
    void Restart(int stage) { currentStage = stage; }

    bool MarkedForNew() const { return markedForNew; }
    void JustShow();    // the map is to fly there, and nothing is built
    void AnimateNext(); // the map has come there

private:
    Engine::Routine Animate(int from, int to);
    Engine::Routine ShowPortals(int from, int to);
    void ShowParts(int stage);

    int currentStage = 0, nextStage = 0;
    bool markedForNew = false, justShow = false;
};

}
