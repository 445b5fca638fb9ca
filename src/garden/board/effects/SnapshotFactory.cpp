/*
 * Draws a node into a texture with a camera of its own, which works only on demand. One texture is
 * kept as a spare: Snapshot hands it out if the size fits, and Release takes a picture back as the
 * next spare.
 */
#include "garden/board/effects/SnapshotFactory.h"

#include "engine/draw/Camera.h"
#include "engine/draw/driver/RenderTexture.h"

namespace ThornwakeIsland::Gardens
{

using namespace Engine;

SnapshotFactory::SnapshotFactory() : cameraRender(Object->Add<Camera>())
{
    cameraRender.SetEnabled(false);
    spare = std::make_unique<RenderTexture>(1, 1);
    cameraRender.Target = spare.get(); // never takes part in the screen
}

SnapshotFactory::~SnapshotFactory() = default;

std::unique_ptr<RenderTexture> SnapshotFactory::Snapshot(Node& target, float scale)
{
    const Rect rect = target.LocalRect();
    const int width = int(Round(rect.Width * scale)), height = int(Round(rect.Height * scale));
    std::unique_ptr<RenderTexture> picture = std::move(spare);
    if (!picture || picture->Width() != width || picture->Height() != height) picture = std::make_unique<RenderTexture>(width, height);

    Object->SetWorldPosition(target.ToWorld(rect.Center()));
    // The camera measures in the node's units, and scale changes only the pixels: a node 200 high
    // at scale 1.5 gives 300 pixels and a half height of 100.
    cameraRender.HalfHeight = rect.Height / 2;
    cameraRender.Target = picture.get();
    cameraRender.Subject = &target;
    cameraRender.Render();
    cameraRender.Subject = nullptr;
    return picture;
}

void SnapshotFactory::Release(std::unique_ptr<RenderTexture> picture)
{
    picture->Release();
    spare = std::move(picture);
    cameraRender.Target = spare.get();
}

}
