#pragma once

namespace ThornwakeIsland
{

class DialogCanvas;
class FightView;

// The dialog of all fights, closed.
FightView& AddFight(DialogCanvas& canvas);

}
