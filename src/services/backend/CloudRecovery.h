#pragma once

#include "engine/core/Component.h"
#include "services/backend/CloudGame.h"
#include "services/backend/CloudSlots.h"
#include "services/backend/RecoveryView.h"

#include <set>

namespace ThornwakeIsland
{

// Compares the game on this device with the player's games in the cloud. When one of those is further, the player may go on with it; until
// that is looked at and answered, nothing is uploaded. There is one for each player who logs in.
class CloudRecovery : public Engine::Trackable
{
public:
    explicit CloudRecovery(Engine::Component& home) : home(home) {} // on which its routines run
    ~CloudRecovery() override { checking.Stop(); }

    // Begins to compare, unless that is under way.
    void GetInfo();

    // The running game was saved with these bytes: uploads them if that is due.
    void SaveGame(const std::string& bytes);

    void ForceSaveGame() { slots.ForceSaveGame(); }

    // The game in the cloud that nobody has decided about yet.
    std::string Waiting() const { return found && slots.gate != CloudSlots::Gate::Open ? found->Text : ""; }

private:
    Engine::Routine Check(); // again and again, while a game is on its way
    Engine::Routine CheckNow();
    Engine::Routine Tell(int text);
    Engine::Routine Compare(KeyTexts cloud);
    Engine::Routine Ask();
    Engine::Routine Restore(bool isForced);

    Engine::Routine Read(std::vector<std::string> keys); // into texts
    Engine::Routine LookForForced();                     // into found

    bool MayStillCome(const std::string& index, Engine::TimeSpan longest); // what it names, or itself
    void LeaveToNewerProgram();
    bool MayTakeForced() const; // also counts the tries

    Engine::Component& home;
    CloudSlots slots;
    std::set<int> told;     // texts about troubles that aren't over, as far as is known
    bool isComplete = true; // all games are in the cloud that the index names
    Engine::RoutineHandle checking;
    std::optional<Result<KeyTexts>> texts;
    std::optional<CloudGame> found;
    std::optional<RecoveryView::Choice> choice; // what the player has answered
};

}
