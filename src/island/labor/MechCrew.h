#pragma once

namespace ThornwakeIsland
{
namespace Data
{
class Labor;
class Mech;
}

// The mech whose crew gathers at "labor_mech_2" is "mech_2". Null when that isn't there, or the place is none of these.
Data::Mech* MechOf(const Data::Labor* place);

// Those who have gathered become the mech's crew, and it can be sent out; or they get out again.
void EnterMech(const Data::Labor* place);
void ExitMech(const Data::Labor* place);

}
