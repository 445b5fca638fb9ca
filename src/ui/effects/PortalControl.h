#pragma once

#include "engine/core/Node.h"

namespace ThornwakeIsland
{

// Stands on the moving part of a portal. The last moment of its clip calls it, and the whole portal goes.
class PortalControl : public Engine::Component
{
public:
    void DestoryThis() { Object->Parent()->Destroy(); }
};

}
