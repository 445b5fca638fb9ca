#pragma once

#include "content/records/RecordClasses.h"

namespace ThornwakeIsland::Data
{

// Whether the player may use an object. A new one is locked, and sealed: it was never open before.
class Lock : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Lock");

    bool State = true;        // locked
    float Count = 0;          // how many times it was unlocked; 0 is sealed
    bool Blacklisted = false; // hidden while a timed event holds the object
};

// Root of all objects of the content and of the game. One object carries both what the content says of it (costs,
// durations, texts) and what the player made of it (lock, stock, work).
class Base : public Engine::Record
{
public:
    static constexpr Engine::RecordClass Class = ClassOf("Base");

    Text Id;
    Text Group; // the content element it was read from: explore, person, resource …
    Data::Lock* Lock = nullptr;
    Text Generated; // what kind of object it is when it was made while playing, such as "pearl" or "bird"
    bool IsNew = false;
    int UseCount = 0;
    DateTime CreationTime; // when it was first unlocked, by the game's clock
    List<Text> Memory;     // tags that rules set and ask for
};

}
