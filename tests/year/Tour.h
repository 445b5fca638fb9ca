#pragma once

#include "engine/core/Stage.h"

#include <set>
#include <string>

namespace Engine
{
class Onlooker;
}

namespace ThornwakeIsland
{

// Somebody who opens everything on the island while its clock stands still, and writes down what is to be seen there: all words and
// where they stand, all pictures, and how full bars are; and first of all, what the content waits for.
class Tour
{
public:
    Tour(Engine::Stage& stage, Engine::DateTime now); // in the middle of that second, so that nothing is rounded to another one

    using Sights = std::set<std::string>; // a line each: what was open, where it is, and what is there
    Sights Go();

    void Rest(double seconds); // in which the island's clock doesn't move
    void GoBack();             // until nothing is open

private:
    void Look(const std::string& open, const char* part = "");
    void Write(const Engine::Node& node, const Engine::Onlooker& eyes, const std::string& above, const char* part);
    void LookAtWants();
    template<class Place, class Dial> void LookAtEach(const char* group);
    void LookAtDials();
    void LookAtPeople();
    void LookAtWindows();
    bool Tap(const char* what);

    Engine::Stage& stage;
    Engine::DateTime now;
    Sights sights;
};

}
