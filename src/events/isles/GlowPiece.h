#pragma once

#include "engine/core/Node.h"

#include <functional>
#include <memory>

namespace Engine
{
class Image;
class Material;
struct Sprite;
}

namespace ThornwakeIsland
{

// A part of an isle that comes or goes: it runs through all colours, and glows.
class GlowPiece : public Engine::Component
{
public:
    Engine::Image* image = nullptr;
    Engine::Sprite *before = nullptr, *after = nullptr; // until it has come, and from then on

    static constexpr float Rainbow = 1, Glow = 0.5f; // seconds

    GlowPiece();
    ~GlowPiece() override;

    // At rest.
    void ShowBefore();
    void ShowAfter();
    void Hide();

    void Come();    // the new picture appears where the glow is highest
    void Go();      // ever brighter, and away
    void Uncover(); // as it comes, but then it is gone
    void Return();  // fades in again

    bool IsGone() const;

    // A cloud of dust over a place of an isle, where something comes or goes.
    static Engine::Routine RaiseDust(Engine::Node& isle, Engine::Vec2 place, float size);

private:
    void Rest();
    void Play(std::function<void(float)> step, void (GlowPiece::*end)());
    void Look(float hue, float brightness);
    static float HueAt(float time);
    static float HillAt(float time);

    std::unique_ptr<Engine::Material> material;
    bool hasChanged = false;
};

}
