#pragma once

// The numbers of texts that several screens show, named after what they say. A text that only one screen shows has its
// name there.
namespace ThornwakeIsland::Texts
{

inline constexpr int Ok = 30760, Yes = 783, No = 784, Close = 124;
inline constexpr int Explore = 139, Forage = 141, Build = 30750, Work = 30751;
inline constexpr int Costs = 30780;
inline constexpr int DragMe = 30791; // said by a castaway who has nothing to do

}
