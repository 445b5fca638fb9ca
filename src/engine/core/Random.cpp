#include "engine/core/Random.h"

#include <algorithm>
#include <cmath>

namespace Engine
{

void Random::Seed(uint64_t seed)
{
    state = seed;
    fed.clear();
    fedUsed = 0;
}

void Random::Feed(std::vector<float> draws)
{
    fed = std::move(draws);
    fedUsed = 0;
}

Random& Random::Shared()
{
    static Random shared(1);
    return shared;
}

uint32_t Random::Next()
{
    if (fedUsed < fed.size()) return uint32_t(std::llround(double(std::clamp(fed[fedUsed++], 0.f, 1.f)) * UINT32_MAX));

    // SplitMix64. Saved seeds count on it: never change it.
    uint64_t mixed = state += 0x9E3779B97F4A7C15ull;
    mixed = (mixed ^ (mixed >> 30)) * 0xBF58476D1CE4E5B9ull;
    mixed = (mixed ^ (mixed >> 27)) * 0x94D049BB133111EBull;
    return uint32_t((mixed ^ (mixed >> 31)) >> 32);
}

float Random::Value()
{
    return float(double(Next()) / UINT32_MAX);
}

float Random::Range(float from, float to)
{
    double place = double(Next()) / UINT32_MAX;
    return float(from + (double(to) - from) * place);
}

int Random::Range(int from, int below)
{
    uint64_t count = uint64_t(std::max<int64_t>(int64_t(below) - from, 0));
    return int(from + int64_t(Next() * count >> 32));
}

}
