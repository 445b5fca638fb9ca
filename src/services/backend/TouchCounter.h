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

    // The past of the running game, as it was when that was loaded, or when the computer woke up.
    GamePast BeforeThisSitting() const { return before.value_or(GamePast()); }

    // Whether the player came a moment ago, or the computer woke up. What they did on another device may still be on its way here.
    bool HasJustCome() const;

    // The player may go on on another device: the next save is uploaded at once, if they have played.
    void OnLeave();

    void OnCreate() override { instance = this; }
    void OnFrame() override;

private:
    void OnCome();
    bool IsQuiet() const; // nobody has come or touched the screen for a while
    void SaveWhenQuiet();

    std::optional<GamePast> before, now; // while a game is ready
    Engine::DateTime frame;              // when the last one was
    Engine::DateTime came;               // the player, also with a computer that has slept; unset once they have played and left
    bool hasSitting = false;             // a night asleep doesn't end it: a game remembers only the last fifty
    bool hasPlayed = false;              // touched the screen since they last left
};

}
