#pragma once

// For developers: marble for the damsel's isle, which is long in coming otherwise.
namespace ThornwakeIsland::GetMarbleDev
{

void GainMarble(); // as much as there is, and a thousand

}
