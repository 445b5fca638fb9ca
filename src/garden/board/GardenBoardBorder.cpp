#include "garden/board/GardenBoardBorder.h"

#include "engine/draw/Image.h"
#include "garden/board/GardenBoard.h"
#include "garden/board/pieces/PieceGrid.h"
#include "garden/board/pool/Pooler.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenBoardBorderItem* GardenBoardBorderItem::Init(Vec2 place, const Pictures& pictures)
{
    pos = place;
    sprites = pictures;
    SetRed(false);
    image->SetNativeSize();
    return this;
}

void GardenBoardBorderItem::SetRed(bool on)
{
    image->Picture = on ? sprites.Red : sprites.Normal;
}

void GardenBoardBorder::Show(const PieceGrid& piece)
{
    Destroy();
    isRed = false;
    Object->SetActive(true);
    Object->ToFront();

    // Cells are looked at from above left; places are told from the middle, with y upwards.
    const Vec2 corner0{-float(piece.Columns) / 2, float(piece.Rows) / 2};
    for (int y = 0; y <= piece.Rows; ++y)
        for (int x = 0; x <= piece.Columns; ++x)
        {
            const Vec2 place = corner0 + Vec2{float(x), -float(y)};
            const bool here = piece.Has(x, y), left = piece.Has(x - 1, y), above = piece.Has(x, y - 1), diagonal = piece.Has(x - 1, y - 1);
            if (here != above) Add(place + Vec2{0.5f, 0}, imageH);
            if (here != left) Add(place + Vec2{0, -0.5f}, imageV);
            if ((here + left + above + diagonal) % 2 == 1) Add(place, corner);
        }
}

void GardenBoardBorder::Add(Vec2 place, const GardenBoardBorderItem::Pictures& pictures)
{
    if (auto* item = Pooler::Spawn<GardenBoardBorderItem>("GardenBoardBorderItem", Object)) items.push_back(item->Init(place, pictures));
}

void GardenBoardBorder::Hide()
{
    Object->SetActive(false);
}

void GardenBoardBorder::SetPosition(Vec2 place, Vec2 onBoard, Vec2 cell)
{
    if (!Object->IsActive()) return;
    Object->SetPosition(place);
    const bool isTilted = place.Y > board->Line();
    for (GardenBoardBorderItem* item : items)
    {
        Vec2 offset = item->pos * cell;
        item->Object->SetPosition(isTilted ? board->FromPerspective(onBoard + offset) - place : offset);
    }
}

void GardenBoardBorder::SetRed(bool on)
{
    if (isRed == on) return;
    isRed = on;
    for (GardenBoardBorderItem* item : items) item->SetRed(on);
}

void GardenBoardBorder::Destroy()
{
    for (GardenBoardBorderItem* item : items) item->Destroy();
    items.clear();
}

}
