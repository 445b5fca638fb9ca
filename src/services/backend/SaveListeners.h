#pragma once

#include "services/outside/Answer.h"

#include <string>

// Tells features when what has just happened is safely on the disk.
namespace ThornwakeIsland::SaveListeners
{

// Has the game saved soon. Answers when all that has happened up to now is on the disk; if it fails, that may be lost.
void Save(Answer<Done> then);

// ---- For GameSaving ----
int Begin(); // a save begins; answers its number
void End(int save, const std::string& error = "");
void Forget(); // the game is put away: all who still wait are told that it failed

}
