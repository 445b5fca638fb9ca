#pragma once

#include "engine/input/Handlers.h"

namespace ThornwakeIsland::Gardens
{

class GardenPiece;

// Moves a piece when it is dragged itself: small things are easier to take by what is around them.
class PieceHandle : public Engine::DragHandler
{
public:
    void OnBeginDrag(Engine::PointerEvent& pointer) override;
    void OnDrag(Engine::PointerEvent& pointer) override;
    void OnEndDrag(Engine::PointerEvent& pointer) override;
    void OnPointerLost(Engine::PointerEvent& pointer) override;

protected:
    virtual GardenPiece* HeldPiece() const = 0; // null when there is none
};

}
