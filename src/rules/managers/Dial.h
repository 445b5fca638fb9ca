#pragma once

namespace ThornwakeIsland
{
class AnyDialView;
}

namespace ThornwakeIsland::Data
{
class Base;
}

namespace ThornwakeIsland::Logic
{

// The dials on which people are dropped.
enum class Dial
{
    None,
    Explore,
    Forage,
    Build,
    Labor
};

Dial DialOf(const Data::Base* place); // where it is shown; None for people and things
AnyDialView* Find(Dial dial);         // the one on the screen, or null

}
