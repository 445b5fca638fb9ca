#pragma once

#include "content/records/Base.h"
#include "content/records/game/GameData.h"
#include "content/records/game/Settings.h"
#include "save/GameDataSerializer.h"

#include <string>

// The bytes of a game that is just whole enough to be saved. It remembers one number, and a text in its garden.
inline std::string SmallGame(int played, const std::string& text = "")
{
    using namespace ThornwakeIsland;
    Engine::RecordScope scope;
    auto* game = New<Data::GameData>();
    auto* beach = New<Data::Base>();
    game->Objects.Add("beach", beach);
    game->Groups.Add("explore", {beach});
    game->Settings->Ints.Add("played", played);
    if (!text.empty()) game->Garden.Add("garden", text);
    return std::string(GameDataSerializer().Write(*game));
}

// That number, or -1 without a game.
inline int Played(const ThornwakeIsland::Data::GameData* game)
{
    return game ? game->Settings->Ints.Get("played", -1) : -1;
}
