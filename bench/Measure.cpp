#include "Measure.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <new>
#include <vector>

static std::atomic<size_t> allocations = 0, largest = 0;

void* operator new(size_t size)
{
    ++allocations;
    if (size > largest) largest = size;
    if (void* memory = std::malloc(size ? size : 1)) return memory;
    throw std::bad_alloc();
}

void operator delete(void* memory) noexcept
{
    std::free(memory);
}

void operator delete(void* memory, size_t) noexcept
{
    std::free(memory);
}

namespace Bench
{

using Clock = std::chrono::steady_clock;

static std::vector<std::pair<const char*, void (*)()>>& Entries()
{
    static std::vector<std::pair<const char*, void (*)()>> entries;
    return entries;
}

Entry::Entry(const char* name, void (*run)())
{
    Entries().emplace_back(name, run);
}

static double Time(const std::function<void()>& work, int runs)
{
    auto start = Clock::now();
    for (int i = 0; i < runs; ++i) work();
    return std::chrono::duration<double, std::milli>(Clock::now() - start).count() / runs;
}

// So many that a round takes at least half a millisecond.
static int RunsOfARound(const std::function<void()>& work)
{
    int runs = 1;
    while (runs < 1'000'000 && Time(work, runs) * runs < 0.5) runs *= 2;
    return runs;
}

static double Middle(std::vector<double> times)
{
    auto middle = times.begin() + ptrdiff_t(times.size() / 2);
    std::ranges::nth_element(times, middle);
    return *middle;
}

static constexpr int Rounds = 31;

double Milliseconds(const std::function<void()>& work)
{
    int runs = RunsOfARound(work);
    std::vector<double> times;
    for (int i = 0; i < Rounds; ++i) times.push_back(Time(work, runs));
    return Middle(times);
}

double Once(const std::function<void()>& work)
{
    return Time(work, 1);
}

double Allocations(const std::function<void()>& work)
{
    constexpr int Runs = 100;
    work();
    size_t before = allocations;
    for (int i = 0; i < Runs; ++i) work();
    return double(allocations - before) / Runs;
}

double LargestAllocation(const std::function<void()>& work)
{
    largest = 0;
    work();
    return double(largest);
}

static bool isAllOk = true;

static void Print(const std::string& what, const std::string& figure, const std::string& against, const std::string& allowed, bool isOk)
{
    std::printf("%-44s %14s   %-40s %-14s %s\n", what.c_str(), figure.c_str(), against.c_str(), allowed.c_str(), isOk ? "ok" : "short");
    std::fflush(stdout);
    isAllOk &= isOk;
}

static std::string Write(double figure, const std::string& unit)
{
    char text[64];
    std::snprintf(text, sizeof text, "%.3g %s", figure, unit.c_str());
    return text;
}

void AtMost(const std::string& what, double figure, const std::string& unit, double budget)
{
    Print(what, Write(figure, unit), "budget " + Write(budget, unit), "", figure <= budget);
}

void Compare(const std::string& what, const std::function<void()>& work, const std::string& other, const std::function<void()>& otherWork,
             double ratio)
{
    int runs = RunsOfARound(work), otherRuns = RunsOfARound(otherWork);
    std::vector<double> times, otherTimes;
    for (int i = 0; i < Rounds; ++i)
    {
        times.push_back(Time(work, runs));
        otherTimes.push_back(Time(otherWork, otherRuns));
    }
    double mine = Middle(times), theirs = Middle(otherTimes);
    Print(what, Write(mine, "ms"), other + " " + Write(theirs, "ms"), Write(mine / theirs, "of ") + Write(ratio, ""),
          mine <= theirs * ratio);
}

}

// Measures everything, or only what is named. Fails when something is short.
int main(int count, char** names)
{
    for (auto [name, run] : Bench::Entries())
    {
        if (count > 1 && std::none_of(names + 1, names + count, [name](const char* asked) { return std::strstr(name, asked); })) continue;
        try
        {
            run();
        }
        catch (const std::exception& fault)
        {
            Bench::Print(name, "", fault.what(), "", false);
        }
    }
    return Bench::isAllOk ? 0 : 1;
}
