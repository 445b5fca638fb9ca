#pragma once

#include <cstddef>
#include <cstdint>
#include <vector>

namespace Engine
{

// A source of chance. The same seed gives the same draws on every machine, and each draw takes exactly one step, also
// between equal bounds: saved games rebuild what they drew from its seed. Not for ids that nobody may guess.
class Random
{
public:
    explicit Random(uint64_t seed) { Seed(seed); }
    void Seed(uint64_t seed);

    float Value();                     // from 0 to 1, both included
    float Range(float from, float to); // both included
    int Range(int from, int below);    // `from` when there is nothing between them

    // For tests: the next draws, each as its place from 0 to 1 within what is asked for. After them chance goes on.
    void Feed(std::vector<float> draws);

    // The one that the whole game draws from, on the main thread.
    static Random& Shared();

private:
    // A number below 2^32, or one from the fed draws.
    uint32_t Next();

    uint64_t state = 0;
    std::vector<float> fed;
    size_t fedUsed = 0;
};

}
