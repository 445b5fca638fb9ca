#pragma once

#include "app/Orders.h"
#include "rules/managers/BuildManager.h"
#include "rules/managers/ExploreManager.h"
#include "rules/managers/ForageManager.h"
#include "rules/managers/LaborManager.h"
#include "rules/managers/RehabManager.h"
#include "support/Island.h"

#include <optional>
#include <set>
#include <vector>

namespace ThornwakeIsland
{

// The island that ships, played by its rules alone. People follow orders, and time passes tick by tick.
class Castaways : public Island
{
protected:
    Castaways();

    void Order(std::string_view text) { orders.Add(text); }

    // Plays until something has come about; false when it hasn't within an hour. "full explore_ridge", "begun forage_cockles",
    // "taken forage_billhook", "open person_ines" (once), "healing person_adam", "time 30" (minutes of the game).
    bool PlayUntil(std::string_view event);
    void PlayFor(double minutes, double secondsPerTick = 1);
    void Tick(double seconds = 1);

    // Starts the program as Start does, and with it all managers; time away is paid.
    void Open(const std::string& content, const std::string& save = {}, bool isUpgrade = false);
    void Quit();

    // Saves, quits, and comes back after a while.
    void Restart(TimeSpan away = {}, bool isUpgrade = false);

    // Comes back to an earlier save. Nobody has orders any more.
    void Reopen(const std::string& save);

    static Data::Person* Who(std::string_view name);                // "adam", also "person_adam"
    static bool Send(Data::Person* person, std::string_view place); // false when they can't start there

    static float Stock(std::string_view item);
    static std::string Stocks(); // whole units of food, wood, rope, stone and gems: "30 / 0 / 0 / 0 / 60"

    static std::string Whereabouts(); // "adam robert>forage_cockles": who is free, and who is where
    std::string Opened();             // places and people of the content that opened since it was last asked

    // All work under way, in lines: the place, how it stands, from when to when, and who is there.
    static std::string DescribeWork();

    virtual void TellStories() {} // those that wait, after each tick
    virtual void AfterTick() {}

private:
    struct Managers
    {
        Logic::BuildManager Build;
        Logic::ExploreManager Explore;
        Logic::ForageManager Forage;
        Logic::RehabManager Rehab;
        Logic::LaborManager Labor;
    };

    void LookAround(); // as the dials do whenever they are drawn
    void FollowOrders();
    static bool HasComeAbout(std::string_view what, const std::string& id);

    std::string content;
    std::optional<Managers> managers;
    Orders orders;
    std::set<const Data::Person*> home;
    std::set<std::string> open; // when it was last asked
};

}
