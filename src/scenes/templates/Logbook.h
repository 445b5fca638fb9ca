#pragma once

namespace Engine
{
class RawImage;
}

namespace ThornwakeIsland
{

class DialogCanvas;

// The logbook, closed, with all that can stand in it. Places are cut out of the map that is shown there; where there is none,
// the logbook has one of its own.
void AddLogbook(DialogCanvas& canvas, Engine::RawImage* map = nullptr);

}
