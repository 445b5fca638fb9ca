#pragma once

#include "garden/board/pool/Poolable.h"

#include <memory>

namespace Engine
{
class Material;
class RawImage;
class RenderTexture;
}

namespace ThornwakeIsland::Gardens
{

class GardenController;
class SnapshotFactory;

// The picture of a card that was won. It bends towards the header, and is gone like a genie into its lamp.
class GardenGenieItem : public Poolable
{
public:
    GardenGenieItem();
    ~GardenGenieItem() override;

    GardenGenieItem* Init(GardenController& garden, Engine::Node& target, Engine::Node* destinationTarget);
    void Destroy() override;

private:
    void OnUpdate();

    Engine::RawImage& image;
    std::unique_ptr<Engine::Material> material;
    std::unique_ptr<Engine::RenderTexture> rt;
    Engine::Ref<SnapshotFactory> factory;
    Engine::Ref<Engine::Node> destination;
};

}
