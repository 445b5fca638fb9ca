#pragma once

#include "support/Playing.h"
#include "year/AnyPlayer.h"

namespace ThornwakeIsland
{

// An island that is played by chance, with all that the program finds outside: a store, postcards, friends.
class AnyIsland : public Playing
{
protected:
    AnyIsland();
    ~AnyIsland() override;

    // A game that is there when the program starts. Earlier programs have saved some: "version_40/fever", or "" for none.
    static void Leave(const std::string& save);

    // Starts as a new process. Answers what the player reads instead of an island, or nothing.
    std::string Come();

    void Save(); // until the game is on the disk

    Engine::Random chance{1};
    AnyPlayer player{stage, chance};

private:
    Engine::Trackable saving;
};

}
