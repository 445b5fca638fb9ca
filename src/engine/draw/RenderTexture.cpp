#include "engine/draw/RenderTexture.h"

#include "engine/draw/GlDrawer.h"

namespace Engine
{

bool RenderTexture::IsCreated() const
{
    return createdIn == GlDrawer::Context() + 1;
}

void RenderTexture::Release()
{
    GlDrawer::Forget(*this);
    createdIn = 0;
}

}
