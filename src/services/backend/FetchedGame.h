#pragma once

// A game that came from another device, and was saved here as the newest. Until it has been ready once it is on trial: if its
// first start fails, also because the program ended in the middle, the next start finds the game that was played before.
namespace ThornwakeIsland::FetchedGame
{

void Expect(); // it is the newest save now

bool IsOnTrial();

// A start looks for the newest game: the fetched one has its only try, or had it. Answers whether it was taken away.
bool Try();

void Pass(); // the game is ready

bool HasFailed(); // the last one that came, in this run

}
