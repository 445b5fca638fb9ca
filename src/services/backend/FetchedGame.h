#pragma once

// A game that came from another device, and was saved here as the newest. Until it has been ready once it is on trial: if its
// first start fails, also because the program ended in the middle, the next start finds the game that was played before.
namespace ThornwakeIsland::FetchedGame
{

void Expect(); // the fetched game is the newest save now

bool IsOnTrial();

// Called when a start looks for the newest save. The first time the fetched game may be tried; if it is still on trial the
// next time, it is deleted. Answers whether it was.
bool Try();

void Pass(); // the game is ready: the trial is over

bool HasFailed(); // whether the last game that was fetched in this run has failed

}
