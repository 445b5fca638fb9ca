#pragma once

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

}
