#pragma once

#include <random>

// Starts the whole game, buys gems for stamps without pause, and kills it between the tap and the arrival of the gems, so many times.
// Whatever was paid must have arrived after the next start, once. Answers false, and says what was wrong, when it hasn't.
bool PassPurchaseRounds(int rounds, std::mt19937& random);
