#pragma once

#include "engine/draw/Graphic.h"

#include <vector>

namespace Engine
{

struct Sprite;

// Sparks, leaves, smoke: many small pictures that fly out of the node's rectangle.
class Particles : public Graphic
{
public:
    Particles() { CatchesInput = false; }

    void Play();  // from the beginning; the living ones fly on
    void Stop();  // no new ones
    void Clear(); // the living ones go too
    bool IsAlive() const { return Emitting || !flying.empty(); }

    bool Emitting = false; // new ones come; set it in a template to begin at once
    bool Loop = true;
    float Duration = 1; // seconds of new ones, unless it loops
    float Rate = 10;    // new ones a second
    int Burst = 0;      // new ones at once, at the beginning of each Duration

    Sprite* Picture = nullptr;                   // null: a square of one unit
    float Life = 1, LifeSpread = 0;              // seconds, and how many more at most
    float Speed = 20, SpeedSpread = 0;           // units a second
    float Direction = 90, DirectionSpread = 180; // degrees, and how far to either side
    Vec2 Pull;                                   // units a second more in each second: {0, -50} falls
    float Size = 1, EndSize = 1;                 // times the picture's own size
    float Spin = 0;                              // degrees a second at most, to either side
    std::vector<Rgba> Colors;                    // over life, times Color; none: Color all the time
    float Trail = 0;                             // a line behind each one, as long as its way in so many seconds

    void OnEnable() override;
    void OnFrame() override;

protected:
    void Build(Mesh& mesh) override;

private:
    struct Particle
    {
        Vec2 Place, Velocity; // in the world: those that fly stay behind when the node moves
        float Age, Life, Angle, Spin;
    };
    void Emit();

    std::vector<Particle> flying;
    float sinceStart = 0, due = 0;
};

}
