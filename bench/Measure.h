#pragma once

#include <functional>
#include <string>

// What the benchmarks print: a line for each figure, with what it is compared with and whether it is "ok" or "short".
//
//     MEASURE(Saves)
//     {
//         Bench::AtMost("a save's share of the frame", Bench::Milliseconds([&] { Capture(game); }), "ms", 2);
//         Bench::Compare("reading a save", [&] { Read(bytes); }, "generated code", [&] { ReadGenerated(bytes); }, 1);
//     }
namespace Bench
{

// A figure that has a budget.
void AtMost(const std::string& what, double figure, const std::string& unit, double budget);

// Runs both by turns in the same seconds. The first may take at most `ratio` times as long as the other.
void Compare(const std::string& what, const std::function<void()>& work, const std::string& other, const std::function<void()>& otherWork,
             double ratio);

// How long one run takes: the middle one of many. It is measured against a fixed piece of work in between, which takes about a
// millisecond on a calm machine, and counts as one on all others. A budget is three to four times what is measured.
double Milliseconds(const std::function<void()>& work);
double Once(const std::function<void()>& work); // of the first run, which makes what the next ones use
double OnACalmMachine(double milliseconds);     // the same for what was measured elsewhere just now

// How often one run asks for memory, after a first run that may do so.
double Allocations(const std::function<void()>& work);

// The most memory that one run asks for at once, in bytes.
double LargestAllocation(const std::function<void()>& work);

// Keeps the compiler from leaving out what makes the value.
template<class T> void Keep(const T& value)
{
    asm volatile("" : : "r,m"(value) : "memory");
}

struct Entry
{
    Entry(const char* name, void (*run)());
};

}

#define MEASURE(name)                                                                                                                      \
    static void Measure##name();                                                                                                           \
    static Bench::Entry entry##name(#name, &Measure##name);                                                                                \
    static void Measure##name()
