#pragma once

#include "engine/core/Component.h"
#include "services/backend/GamePast.h"

#include <optional>

namespace ThornwakeIsland
{

// Counts in the game how often the player touches the screen. A game that was left open somewhere, and saves itself when it is closed at
// last, is so known to be older than one that was played in the meantime. After some quiet minutes the game is saved to the cloud, too: the
// player may have gone to another device. When they are back, the cloud is looked at before they get far.
class TouchCounter : public Engine::Component
{
public:
    static inline Engine::Ref<TouchCounter> instance;

    // The past of the running game, as it was when that was loaded.
    GamePast BeforeThisSitting() const { return before.value_or(GamePast()); }

    void OnCreate() override { instance = this; }
    void OnFrame() override;

private:
    bool IsQuiet() const;
    void SaveWhenQuiet();

    std::optional<GamePast> before, now; // while a game is ready
    Engine::DateTime sent;               // the last touch that was sent to the cloud after a quiet while
};

}
