#pragma once

namespace ThornwakeIsland
{
namespace Data
{
class Forage;
}

class AmountStatView;
class Stats;
class TimeStatView;

// The rows of a forage spot, which are the same on its card and on the handle: what it gives, how far
// the work is and how long it takes. Things that people simply take along, such as tools, need no work.
void ShowSpot(const Data::Forage& spot, Stats& gains, AmountStatView& amount, TimeStatView& time);

}
