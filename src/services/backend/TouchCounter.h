#pragma once

#include "engine/core/Component.h"
#include "services/backend/GamePast.h"

#include <optional>

namespace ThornwakeIsland
{

// Knows when the player is there, and counts in the game how often they touch the screen. A game that was left open somewhere, and saves
// itself when it is closed at last, is so known to be older than one that was played in the meantime. After some quiet minutes the game is
// saved to the cloud, too: the player may have gone to another device. When they are back, the cloud is looked at before they get far.
class TouchCounter : public Engine::Component
{
public:
    static inline Engine::Ref<TouchCounter> instance;

    // The past of the running game, as it was when that was loaded.
    GamePast BeforeThisSitting() const { return before.value_or(GamePast()); }

    // Whether the player came a moment ago. What they did on another device may still be on its way here.
    bool HasJustCome() const;

    // The player may go on on another device: the next save is uploaded at once, if they have played.
    void OnLeave();

    void OnCreate() override { instance = this; }
    void OnFrame() override;

private:
    void OnCome();
    void SaveWhenQuiet();
    bool HasPlayed() const { return before && now->Sittings.size() > before->Sittings.size(); }

    std::optional<GamePast> before, now; // while a game is ready
    Engine::DateTime came;               // at the start, or back after a quiet while
    Engine::DateTime seen;               // when the player came or touched the screen for the last time
    Engine::DateTime sent;               // the last touch that was sent to the cloud after a quiet while
};

}
