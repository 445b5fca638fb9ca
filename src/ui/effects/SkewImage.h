#pragma once

#include "engine/draw/Graphic.h"

namespace ThornwakeIsland
{

// A plain parallelogram. The left edge stands higher than the right one by half the first share of the width; the lower edge
// lies further to the right than the upper one by half the second share of the height.
class SkewImage : public Engine::Graphic
{
public:
    float SkewVertical = 0.555f, SkewHorizontal = 0; // call Redraw after a change

protected:
    void Build(Engine::Mesh& mesh) override;
};

}
