#pragma once

#include "engine/core/Node.h"
#include "rules/garden/GardenSaveGame.h"

namespace Engine
{
class Label;
class TextField;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;

// For developers who write beds: opens any level, wins it, and adds weather or a shovel.
class GardenTools : public Engine::Component
{
public:
    GameGarden* garden = nullptr;        // this and the next two are set by the scene
    Engine::TextField* number = nullptr; // for OpenLevel and SetMoves
    Engine::Label* about = nullptr;      // what is played, how long already, and what is still missing

    // ---- Levels ----
    void PreviousLevel();
    void NextLevel();
    void RestartLevel();
    void OpenLevel(); // the one of that number
    void FinishLevel();
    void SetMoves();      // that number of moves is left
    void NoIntroToggle(); // levels begin without their notes, or with them
    void OnLevelLoad();   // takes the table of levels in anew, from where the game gets newer ones or else from its content

    // ---- The bed ----
    void AddRainTile();
    void AddSunTile();
    void AddRainbowTile();
    void AddShovel();
    void ResetTiles();

    // The bed as a saved game, to be sent to somebody or put aside.
    void Copy();
    void Paste();
    void SaveLoad(); // and at once back from it, as when the game is started again

    void OnFrame() override;

private:
    void AddSpecial(GardenAdditionType weather);
    bool Leave() const; // ends the level that is played; false while the garden is still opening
    void Load(GardenSaveGame save) const;

    Engine::RoutineHandle loading; // newer levels
};

}
