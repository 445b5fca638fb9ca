#pragma once

namespace ThornwakeIsland
{

class DialogCanvas;
class LogbookView;

// The logbook, closed, with all that can stand in it.
LogbookView& AddLogbook(DialogCanvas& canvas);

}
