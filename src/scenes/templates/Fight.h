#pragma once

namespace ThornwakeIsland
{

class DialogCanvas;

// The dialog of all fights, closed.
void AddFight(DialogCanvas& canvas);

}
