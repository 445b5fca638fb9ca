#pragma once

#include "engine/core/Component.h"
#include "services/backend/CloudGame.h"
#include "services/backend/CloudSlots.h"

namespace ThornwakeIsland
{

// A player's games in the cloud. When one of them is further than the one on this device, the player may go on with that; until
// this has been looked at, and answered, nothing is uploaded. There is one for each player who logs in.
class CloudRecovery : public Engine::Trackable
{
public:
    explicit CloudRecovery(Engine::Component& home) : home(home) {} // on which its routines run
    ~CloudRecovery() override { checking.Stop(); }

    // Looks at the cloud, unless it is doing so.
    void GetInfo();

    // A save of the running game is on the disk: uploads it, when that is due.
    void SaveGame(const std::string& bytes);

    void ForceSaveGame() { slots.ForceSaveGame(); }

private:
    Engine::Routine Check();
    Engine::Routine Compare();
    Engine::Routine Ask();
    Engine::Routine Restore(bool isForced);

    Engine::Routine Read(std::vector<std::string> keys);                    // into texts
    Engine::Routine Look(std::vector<std::string> keys, int leastProgress); // into found; no keys: in all slots

    bool MayStillCome();
    bool MayTakeForced() const; // and counts the try

    Engine::Component& home;
    CloudSlots slots;
    Engine::RoutineHandle checking;
    std::optional<Result<KeyTexts>> texts;
    std::optional<CloudGame> found;
    std::optional<bool> choice;               // the player's
    std::optional<std::string> awaitedBefore; // the index whose game an earlier run has waited for
};

}
