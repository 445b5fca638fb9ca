#pragma once

#include "engine/core/Event.h"
#include "engine/core/Node.h"

#include <stdexcept>
#include <string>

namespace ThornwakeIsland::Data
{
class GameData;
}

namespace ThornwakeIsland
{

// Brings the content and the player's game into memory, and starts the game. When that fails, the loading screen stays and says
// why; nothing is saved then.
class DataLoader : public Engine::Component
{
public:
    static DataLoader* Instance() { return instance.Get(); }

    // The services outside have been started. Features that need them begin now.
    static inline Engine::Event<> OnServicesReady;

    // Installs a game: this one, else the newest save, else a new one. Throws when it can't; what was played before then goes on.
    void Load(Data::GameData* given = nullptr);

    // Why the game couldn't start, in words for the player; empty as long as it may.
    static std::string Failure() { return instance ? instance->failure : ""; }

    void OnCreate() override;
    void OnStart() override { Run(WaitForLoader()); }

private:
    Engine::Routine WaitForLoader();
    void DoStart();
    void Fail(const std::string& words);

    static inline Engine::Ref<DataLoader> instance;
    std::string failure;
};

}
