#pragma once

#include "engine/core/Node.h"
#include "island/map/MapPainter.h"

#include <vector>

namespace ThornwakeIsland
{

// The clockwork isle: its picture on the map, with its hill or with what is left of that, and its welcome.
class MechIslandManager : public Engine::Component
{
public:
    static inline Engine::Ref<MechIslandManager> instance;

    const Engine::Sprite *mapNormal = nullptr, *mapCrater = nullptr;

    void DrawIsland(std::vector<MapChunk>& chunks) const;

    void Load();
    void Unload() { welcoming.Stop(); }
    void OnCreate() override;

private:
    Engine::Routine Welcome();

    Engine::RoutineHandle welcoming;
};

}
