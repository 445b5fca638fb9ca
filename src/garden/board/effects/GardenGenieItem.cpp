#include "garden/board/effects/GardenGenieItem.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/draw/Camera.h"
#include "engine/draw/RawImage.h"
#include "engine/draw/driver/Material.h"
#include "engine/draw/driver/RenderTexture.h"
#include "garden/GardenController.h"
#include "garden/board/effects/SnapshotFactory.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

GardenGenieItem::GardenGenieItem() : image(Object->Add<RawImage>()), material(Material::Make("genie"))
{
    image.Columns = 8;
    image.Rows = 12;
    image.Material = material.get();
    image.CatchesInput = false;
}

GardenGenieItem::~GardenGenieItem() = default;

GardenGenieItem* GardenGenieItem::Init(GardenController& garden, Node& target, Node* destinationTarget)
{
    factory = garden.snapshotFactory;
    destination = destinationTarget;
    rt = factory->Snapshot(target, 1);
    image.Picture = rt.get();
    Object->SetSize({float(rt->Width()), float(rt->Height())});
    Object->SetWorldPosition(target.ToWorld(target.LocalRect().Center()));
    material->SetFloat("_Progress", 0);
    OnUpdate();
    if (!destination) return this;
    Tweens::MoveWorld(Object, destination->WorldPosition(), 1.2f).SetEase(Ease::InQuad);
    Tweens::Value(material.get(), "_Progress", 1, 0.8f)
        .SetEase(Ease::InQuad)
        .OnStep(this, [this](float) { OnUpdate(); })
        .OnEnd(this, &GardenGenieItem::Destroy);
    return this;
}

void GardenGenieItem::OnUpdate()
{
    if (!destination) return Destroy();
    Vec2 place{0.5f, 0.5f};
    if (const Camera* camera = Camera::Main()) place = camera->WorldToViewport(destination->WorldPosition());
    material->SetVector("_Target", place.X * 2 - 1, place.Y * 2 - 1);
}

void GardenGenieItem::Destroy()
{
    destination = nullptr;
    Tweens::Kill(material.get());
    Tweens::Kill(Object);
    image.Picture = nullptr;
    if (rt && factory) factory->Release(std::move(rt));
    rt = nullptr;
    Poolable::Destroy();
}

}
