#pragma once

#include "engine/core/Node.h"

namespace Engine
{
class Label;
class TextField;
}

namespace ThornwakeIsland::Gardens
{

class GameGarden;
enum class GardenAdditionType;

// For who writes beds: opens any of them, has one won, and puts on it what is needed to look at something.
class GardenTools : public Engine::Component
{
public:
    GameGarden* garden = nullptr;        // this and the next two are set by the scene
    Engine::TextField* number = nullptr; // for the two that want one
    Engine::Label* about = nullptr;      // what is played, and how long already

    // ---- Levels ----
    void PreviousLevel();
    void NextLevel();
    void RestartLevel();
    void OpenLevel(); // of that number
    void FinishLevel();
    void SetMoves();      // so many are left
    void NoIntroToggle(); // levels begin without their notes, or with them
    void OnLevelLoad();   // reads the table of levels anew

    // ---- The bed ----
    void AddRainTile();
    void AddSunTile();
    void AddRainbowTile();
    void AddShovel();
    void ResetTiles();

    // The bed as a saved game, to be sent to somebody or put aside.
    void Copy();
    void Paste();

    void OnFrame() override;

private:
    void AddSpecial(GardenAdditionType weather);
    bool Leave() const; // what is played, for another level; false while the garden is still opening
};

}
