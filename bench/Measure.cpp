/*
 * Gathers the benchmarks that register themselves before main, runs those that were asked for and
 * prints one line for each figure. Times are this thread's processor time. Milliseconds and Once
 * divide them by a yardstick that is run close by, so that one budget fits slow and fast machines.
 * The replaced operator new counts for the whole program, and the two memory figures read its
 * counters around a piece of work. Print gathers every outcome in one flag, which becomes the exit
 * code.
 */
#include "Measure.h"

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <cstring>
#include <ctime>
#include <new>
#include <string_view>
#include <unordered_map>
#include <vector>

// Atomics with constant values are set before any constructor of a static object runs, so operator
// new may already count for those.
static std::atomic<size_t> allocations = 0, largest = 0;

void* operator new(size_t size)
{
    ++allocations;
    if (size > largest) largest = size;
    // malloc may answer null for zero bytes, which would look like a failure here, so at least one
    // byte is asked for.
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

// A static inside the function is built at the first call. Entries of other files register in no
// fixed order, and each finds the list ready.
static std::vector<std::pair<const char*, void (*)()>>& Entries()
{
    static std::vector<std::pair<const char*, void (*)()>> entries;
    return entries;
}

Entry::Entry(const char* name, void (*run)())
{
    // Only the pointer is kept, so the name has to live as long as the program. MEASURE passes a
    // literal.
    Entries().emplace_back(name, run);
}

// What this thread has used so far, in milliseconds. What else the machine does hardly changes it.
static double Used()
{
    timespec used{};
    clock_gettime(CLOCK_THREAD_CPUTIME_ID, &used);
    // 1 s and 500,000,000 ns give 1000 + 500 = 1500 ms.
    return double(used.tv_sec) * 1e3 + double(used.tv_nsec) * 1e-6;
}

static double Time(const std::function<void()>& work, int runs)
{
    double start = Used();
    for (int i = 0; i < runs; ++i) work();
    return (Used() - start) / runs;
}

// The piece of work that others are compared with. It does a little of what the game does: asks for memory, sorts, looks up.
static double Yardstick()
{
    static const std::function<void()> piece = []
    {
        constexpr uint32_t Things = 2400;
        std::vector<std::pair<uint32_t, std::string>> things;
        uint32_t chance = 1;
        for (uint32_t i = 0; i < Things; ++i)
        {
            // Starts from 1 and wraps at 32 bits, so each call makes the same numbers, the first
            // being 1015568748, and sorts the same list.
            chance = chance * 1664525 + 1013904223;
            things.emplace_back(chance, std::to_string(chance) + " of them in all");
        }
        std::ranges::sort(things);
        // The keys are views into the strings of things, which is therefore sorted before and left
        // alone afterwards.
        std::unordered_map<std::string_view, uint32_t> places;
        for (const auto& [number, name] : things) places[name] = number;
        uint32_t sum = 0;
        for (const auto& [number, name] : things) sum += places[name];
        Keep(sum);
    };
    return Time(piece, 1);
}

// So many that a round takes at least half a millisecond.
static int RunsOfARound(const std::function<void()>& work)
{
    // Doubles until the round is long enough: work of 0.01 ms stops at 64 runs, as 32 take only
    // 0.32 ms. Time gives the average, so it is multiplied by the runs again. Work too short to
    // notice ends at 1,048,576 runs.
    int runs = 1;
    while (runs < 1'000'000 && Time(work, runs) * runs < 0.5) runs *= 2;
    return runs;
}

// Takes its own copy, because nth_element reorders it. It must not be empty.
static double Middle(std::vector<double> times)
{
    // Of 31 times this is index 15, with 15 on either side, so a few disturbed rounds don't move
    // the result.
    auto middle = times.begin() + ptrdiff_t(times.size() / 2);
    std::ranges::nth_element(times, middle);
    return *middle;
}

static constexpr int Rounds = 31;

double Milliseconds(const std::function<void()>& work)
{
    int runs = RunsOfARound(work);
    std::vector<double> times;
    // Each round is divided by a yardstick taken right after it, so both meet the machine in the
    // same state: 6 ms against a yardstick of 2 ms counts as 3.
    for (int i = 0; i < Rounds; ++i) times.push_back(Time(work, runs) / Yardstick());
    return Middle(times);
}

double Once(const std::function<void()>& work)
{
    // Doesn't look for a number of runs first, since that would already do the work that only the
    // first run has.
    return OnACalmMachine(Time(work, 1));
}

double OnACalmMachine(double milliseconds)
{
    return milliseconds / Middle({Yardstick(), Yardstick(), Yardstick()});
}

double Allocations(const std::function<void()>& work)
{
    constexpr int Runs = 100;
    // Fills caches and buffers, so that only what every further run asks for is counted. 7
    // requests in the 100 runs give 0.07.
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
    // One short line keeps this false, whatever follows.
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
    // A figure equal to its budget is ok, an infinite one is short.
    Print(what, Write(figure, unit), "budget " + Write(budget, unit), "", figure <= budget);
}

void Compare(const std::string& what, const std::function<void()>& work, const std::string& other, const std::function<void()>& otherWork,
             double ratio)
{
    // Each side gets its own number of runs. The times stay comparable because they are per run.
    int runs = RunsOfARound(work), otherRuns = RunsOfARound(otherWork);
    std::vector<double> times, otherTimes;
    for (int i = 0; i < Rounds; ++i)
    {
        // The sides alternate, so a slow spell meets both. No yardstick is needed, as the
        // machine's speed cancels out in the ratio.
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
        // Any argument that occurs somewhere in the name selects it, so "Pool" runs Pools. Upper
        // and lower case matter.
        if (count > 1 && std::none_of(names + 1, names + count, [name](const char* asked) { return std::strstr(name, asked); })) continue;
        try
        {
            run();
        }
        catch (const std::exception& fault)
        {
            // A benchmark that throws counts as short, and the next ones still run.
            Bench::Print(name, "", fault.what(), "", false);
        }
    }
    return Bench::isAllOk ? 0 : 1;
}
