#pragma once

#include <algorithm>
#include <cstddef>
#include <cstdint>
#include <functional>
#include <iterator>
#include <utility>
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

    // One of a list that isn't empty. TakeOne also takes it out.
    template<class List> auto& OneOf(List& list) { return list[size_t(Range(0, int(std::size(list))))]; }
    template<class T> T TakeOne(std::vector<T>& list)
    {
        auto drawn = list.begin() + Range(0, int(list.size()));
        T taken = std::move(*drawn);
        list.erase(drawn);
        return taken;
    }

    // One of a list, as likely as its weight says. Null when nothing weighs anything.
    template<class List, class Weight> auto* OneBy(List& list, Weight weight)
    {
        double left = 0;
        for (auto& each : list) left += std::max<double>(std::invoke(weight, each), 0);
        left *= double(Value());
        for (auto& each : list)
            if (double own = std::invoke(weight, each); own > 0 && (left -= own) <= 0) return &each;
        return decltype(&*std::begin(list))(nullptr);
    }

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
