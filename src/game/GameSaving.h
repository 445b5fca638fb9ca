#pragma once

#include "engine/core/Ref.h"

#include <optional>
#include <string>

namespace ThornwakeIsland
{

struct SaveResult;

// Saves the running game: whenever something worth keeping has happened, and at once when the player leaves. The game is
// written down in one step on the main thread; checking it and bringing it to the disk is the worker's part.
class GameSaving : public Engine::Trackable
{
public:
    void Schedule() { isScheduled = true; }
    void Step(); // each frame of a game that is ready

    // Waits until the game is on the disk.
    void SaveNow();

    // Saves this game, and above it another one, which the next start will find. Nothing is saved after that. False when there is
    // no room for it, or this one was over before: then nothing changes.
    bool Replace(std::string bytes);

    // Saves this game once more, and never again. False when that was done before.
    bool End();

    // A save is under way. After 4 seconds it doesn't count any more, so that players needn't wait for a slow disk.
    bool IsSaving() const;

private:
    // The game as it is now, with what managers and dialogs keep to themselves. None when there is none, or it can't be written.
    std::optional<std::string> Capture();

    void OnSaved(const SaveResult& result);

    bool isOver = false; // nothing more is saved
    bool isScheduled = false;
    bool isUnderWay = false;
    double begun = 0;
    std::optional<double> toldOfFailure; // when; none while the newest game is safe
};

}
