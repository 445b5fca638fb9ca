#pragma once

#include "content/records/places/Location.h"
#include "support/Storytellers.h"

#include <vector>

namespace ThornwakeIsland
{

// Somebody who looks in three times a day for ten minutes, and plays as most people would: short things first, and something
// long for everybody before the game is closed. They take the first answer to each story, make a pearl a look, and spend no gem
// but for Odile, as the guided tour wants it. What they build and explore first is a matter of taste.
class SensiblePlayer : public Storytellers
{
protected:
    void Begin(int taste); // a new game, with a luck of its own
    void PlayDay();

    // How many cards they drag in each look, three looks a day. Moves from one workshop to another don't count: hardly anybody else makes
    // them.
    std::vector<int> drags;

    int gemsForHaste = 0; // they finish with these what costs the least, as soon as it is under way

private:
    // What can be done at a place, the dearest last.
    enum class Errand
    {
        None,
        SearchAgain, // where nothing is missed, for whatever turns up
        Gather,
        BuildOrExplore,
        MakePearl,
        FindPart // that a building waits for
    };
    struct Wish
    {
        Errand What;
        float Liking; // of two errands of one kind they like one better
        Data::Location* Place;
    };

    void LookIn(double minutes);
    void GiveOrders();
    void HandOut(); // tools, hats, pearls and meals
    void Hurry();
    void FillStores();                         // one worker for each that they save up in
    void Send(const Wish& wish, bool anybody); // builders build and explorers explore, unless anybody will do
    bool Send(Data::Person* person, const Data::Location* place);

    std::vector<Wish> Wishes() const; // the dearest first
    Errand ErrandAt(Data::Location* place) const;
    bool IsTimeFor(const Data::Location* place) const;
    float Liking(const Data::Location* place) const;

    int taste = 0;
    double left = 0; // minutes of this look; none when the game is about to be closed
    bool hasPearl = false;
    std::vector<Data::Person*> free; // who waits for orders
};

}
