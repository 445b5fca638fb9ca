#pragma once

#include "services/outside/Answer.h"
#include "shop/store/Store.h"

#include <string>
#include <string_view>
#include <vector>

namespace ThornwakeIsland
{

// What Maud writes down at her counter: how many stamps the player has, and which parcels are paid
// for and not yet handed over. The player gets one stamp a day, also for days away.
struct StampBook
{
    static constexpr int Most = 300;
    static constexpr int Edition = 2; // in books of the first one, a stamp is worth five of these

    int stamps = 5;  // what a beginner has: enough for the smallest parcel
    int day = 0;     // the day up to which stamps were counted, since 1970; 0: never
    int earlier = 0; // the same while the clock shows times before that day
    std::vector<StoreOrder> orders;

    // Adds the stamps of the days that have gone by. When the clock has gone back, it may have been wrong before, or
    // be wrong now. So days go on from there, and no day up to the latest one counts again once the clock is right.
    void Count(int today);

    // The text below so many stamps: that they keep, or that the album has no room for another.
    static constexpr int WordsFor(int stamps) { return stamps < Most ? 42823 : 46260; }

    // Reads what can be understood of a text; without a number of stamps there are 0. None when it is no book at all.
    static std::optional<StampBook> FromText(std::string_view text);
    std::string ToText() const;
};

// The book as a file, with a copy, for it may hold months of saving. For the worker.
class StampFile
{
public:
    explicit StampFile(std::string file) : files{file, file + ".copy"} {}

    // Each answers the book as it is then: on the disk, or it fails.
    Result<StampBook> Open(int today) const;                                     // counts the stamps
    Result<StampBook> Pay(const StoreOrder& order, int stamps, int today) const; // takes them and notes the order, in one write
    Result<StampBook> Close(const std::string& order, int today) const;

private:
    Result<StampBook> Read() const;
    Result<StampBook> Write(StampBook book) const;

    std::vector<std::string> files;
};

}
