#pragma once
#include "engine/draw/Graphic.h"
#include <vector>

namespace Engine
{

struct Sprite;

// Sparks, leaves, smoke: many small pictures that fly out of the node's rectangle and fade.
class Particles : public Graphic
{
public:
    Particles() { CatchesInput = false; }

    void Play();
    void Stop();  // no new ones; the living ones fly on
    void Clear(); // the living ones go too
    bool IsAlive() const { return Emitting || !flying.empty(); }

    Sprite* Picture = nullptr; // null: a square of one pixel
    bool Loop = true;
    bool Emitting = false;                       // set it to begin with the first frame
    float Duration = 1;                          // seconds of new ones, unless it loops
    float Rate = 10;                             // new ones a second
    int Burst = 0;                               // new ones at once, at each beginning
    float Life = 1, LifeSpread = 0;              // seconds, and how much more at most
    float Speed = 20, SpeedSpread = 0;           // units a second
    float Direction = 90, DirectionSpread = 180; // degrees, and how far to either side
    Vec2 Pull;                                   // units a second, each second: {0, -50} falls
    float Size = 1, EndSize = 1;                 // of the picture's own size
    float Spin = 0;                              // degrees a second, to either side
    std::vector<Rgba> Colors;                    // over life; none: Color all the time
    float Trail = 0;                             // seconds of the way that a line behind each one shows
    bool InWorld = true;                         // those that fly stay behind when the node moves

    void OnEnable() override;
    void OnFrame() override;

protected:
    void Build(Mesh& mesh) override;
    bool IsStale() override { return !flying.empty() || wasFlying; }

private:
    struct Particle
    {
        Vec2 Place, Velocity;
        float Age, Life, Angle, Spin;
    };
    void Emit(int count);

    std::vector<Particle> flying;
    float sinceStart = 0, due = 0;
    bool wasFlying = false;
};

}
