#pragma once

#include "engine/draw/Graphic.h"
#include "engine/draw/pictures/Sprites.h"

namespace Engine
{

enum class ImageKind : uint8_t
{
    Simple, // stretched over the rectangle
    Sliced, // corners stay, edges and middle repeat
    Tiled,  // repeated from the lower left corner
    Filled  // only the part that Fill tells
};

// Where a filled image begins.
enum class FillFrom : uint8_t
{
    Left,
    Right,
    Bottom,
    Top,
    Clock // round the centre, clockwise from the top
};

enum class Tint : uint8_t
{
    Multiply,
    Add // opaque black leaves the picture as it is, white turns it white
};

class Image : public Graphic
{
public:
    Image() = default;
    explicit Image(Sprite* picture) : Picture(picture ? picture : Sprites::Placeholder()) {}

    Sprite* Picture = nullptr;  // null: the plain colour
    Sprite* Override = nullptr; // drawn instead of Picture while set
    ImageKind Kind = ImageKind::Simple;
    FillFrom From = FillFrom::Left;
    float Fill = 1; // 0..1
    Tint Mix = Tint::Multiply;

    void SetNativeSize();

protected:
    void Build(Mesh& mesh) override;
    bool IsStale() override;

private:
    Sprite* builtPicture = nullptr;
    ImageKind builtKind = ImageKind::Simple;
    FillFrom builtFrom = FillFrom::Left;
    float builtFill = 1;
    Tint builtMix = Tint::Multiply;
};

}
