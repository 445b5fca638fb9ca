#pragma once

#include "engine/draw/Graphic.h"

namespace Engine
{

// Any texture, seen through a window. Columns and Rows cut it into a grid that a shader can bend.
class RawImage : public Graphic
{
public:
    explicit RawImage(const Texture* picture = nullptr) : Picture(picture) {}

    const Texture* Picture = nullptr;
    Rect UvRect{0, 0, 1, 1};
    int Columns = 1, Rows = 1;

protected:
    void Build(Mesh& mesh) override;
    bool IsStale() override;

private:
    const Texture* builtPicture = nullptr;
    Rect builtUv;
    int builtColumns = 0, builtRows = 0;
};

}
