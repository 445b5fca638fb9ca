#pragma once

namespace ThornwakeIsland
{

class TimeSign;

// A slot in the middle of the sign's node for its words, with a thin bar below them.
void FillSign(TimeSign& sign);

}
