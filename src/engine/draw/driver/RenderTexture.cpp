#include "engine/draw/driver/RenderTexture.h"

#include "engine/draw/driver/GlDrawer.h"

namespace Engine
{

bool RenderTexture::IsCreated() const
{
    return createdIn == GlDrawer::Paintings();
}

void RenderTexture::Release()
{
    GlDrawer::Forget(*this);
    createdIn = 0;
}

}
