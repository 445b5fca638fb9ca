#pragma once

#include "content/records/game/GameData.h"
#include "rules/helpers/ItemExtension.h"

#include <map>
#include <string>

namespace ThornwakeIsland
{

namespace Data
{
class Location;
}

// The books of all stocks. A stock that has changed without a word is a fault, and so are one below nothing, a price that was paid
// with what wasn't there, and work that was paid to be over and isn't, or was paid so twice.
class Books : public Engine::Trackable
{
public:
    Books();

    void Open(const Data::GameData& game); // with the stocks that it has
    void Close();                          // until another game is there
    std::string Faults();                  // since it was last asked, in lines

    // Gems taken in altogether, and spent.
    double Earned = 0, Spent = 0;

private:
    void Book(const Logic::StockChange& change);
    void Rush(const Data::Location* place, const Data::ItemModifier& price);
    void CompareWork();
    void Compare();

    bool isOpen = false;
    std::map<std::string, float> stocks;
    struct Rushed
    {
        DateTime Begun; // the work
        DateTime Paid;
    };
    std::map<std::string, Rushed> rushed; // by place
    std::string faults, last;             // what was booked last
};

}
