#pragma once

#include "engine/core/Node.h"
#include "engine/draw/Transform.h"

namespace Engine
{

class Material;
class RenderTexture;

// Sees the canvases that name it. Moving it slides what it sees; the canvases stay where they are.
class Camera : public Component
{
public:
    Camera();
    ~Camera() override;

    float HalfHeight = 240;          // the visible world height is twice that
    float FieldOfView = 0;           // degrees from top to bottom; above 0 it sees in perspective, from Place.Z in front of the world
    Vec3 Place;                      // relative to its node; towards the viewer is positive
    RenderTexture* Target = nullptr; // it then draws only when told to Render
    Node* Subject = nullptr;         // with a Target: it sees nothing else, and this whichever camera looks at it
    Material* Effect = nullptr;      // redraws the whole screen through it, after this camera's last canvas

    void Render(); // now, into Target; lays out what it sees first

    // Pixels are the device's, from the bottom left.
    Vec2 ScreenToWorld(Vec2 pixels) const;
    Vec2 WorldToScreen(Vec2 world) const;
    Vec2 WorldToViewport(Vec2 world) const;                                // 0..1
    bool ScreenToLocal(const Node& space, Vec2 pixels, Vec2& point) const; // false when the ray misses

    // The first camera without a Target, in order of creation, switched on or not. Null when there is none: the screen
    // then shows the world as it stands.
    static Camera* Main();

    // The way from the world to a screen that reaches from (-1, -1) to (1, 1), for a camera or for none. Without an area
    // when the camera stands behind the world.
    static Transform View(const Camera* camera);
};

}
