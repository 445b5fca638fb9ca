#pragma once

#include "services/outside/Answer.h"

#include <string>

// Who has to know when what has just happened can't get lost any more.
namespace ThornwakeIsland::SaveListeners
{

// Has the game saved soon, and tells when all that has happened up to now is on the disk; or fails, and then it may not be there.
void Save(Answer<Done> then);

// ---- For GameSaving ----
int Begin(); // the game is being written down: the number of this save
void End(int save, const std::string& error = "");
void Forget(); // the game goes

}
