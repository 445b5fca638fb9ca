/*
 * Passes each drag event on to the piece held at that moment, and ignores it when there is none. A
 * GardenStorage keeps its item during a drag, so the later events reach the same piece.
 */
#include "garden/board/pieces/PieceHandle.h"

#include "garden/board/pieces/GardenPiece.h"

namespace ThornwakeIsland::Gardens
{

using Engine::PointerEvent;

void PieceHandle::OnBeginDrag(PointerEvent& pointer)
{
    if (GardenPiece* piece = HeldPiece()) piece->OnBeginDrag(pointer);
}

void PieceHandle::OnDrag(PointerEvent& pointer)
{
    if (GardenPiece* piece = HeldPiece()) piece->OnDrag(pointer);
}

void PieceHandle::OnEndDrag(PointerEvent& pointer)
{
    if (GardenPiece* piece = HeldPiece()) piece->OnEndDrag(pointer);
}

void PieceHandle::OnPointerLost(PointerEvent& pointer)
{
    if (GardenPiece* piece = HeldPiece()) piece->OnPointerLost(pointer);
}

}
