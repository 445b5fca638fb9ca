#include "engine/draw/Particles.h"

#include "engine/core/Random.h"
#include "engine/core/Time.h"
#include "engine/draw/pictures/Sprites.h"

namespace Engine
{

// Particles have a chance of their own, because saved games count the draws from the shared one.
static Random chance(1);

void Particles::OnEnable()
{
    flying.clear();
    if (Emitting) Play();
}

void Particles::Play()
{
    Emitting = true;
    sinceStart = due = 0;
    for (int i = 0; i < Burst; ++i) Emit();
}

void Particles::Stop()
{
    Emitting = false;
}

void Particles::Clear()
{
    Emitting = false;
    flying.clear();
    Redraw();
}

void Particles::Emit()
{
    Rect area = Object->LocalRect();
    Vec2 place = Object->ToWorld({chance.Range(area.X, area.X + area.Width), chance.Range(area.Y, area.Y + area.Height)});
    float direction = Direction + chance.Range(-DirectionSpread, DirectionSpread), speed = Speed + chance.Range(0.0f, SpeedSpread);
    flying.push_back({place, Turned({speed, 0}, direction), 0, Life + chance.Range(0.0f, LifeSpread), 0, chance.Range(-Spin, Spin)});
}

void Particles::OnFrame()
{
    if (!IsAlive()) return;
    float delta = Time::Delta();
    for (Particle& p : flying)
    {
        p.Age += delta;
        p.Velocity += Pull * delta;
        p.Place += p.Velocity * delta;
        p.Angle += p.Spin * delta;
    }
    std::erase_if(flying, [](const Particle& p) { return p.Age >= p.Life; });

    if (Emitting)
    {
        sinceStart += delta;
        for (due += Rate * delta; due >= 1; --due) Emit();
        if (sinceStart >= Duration)
        {
            if (Loop)
                Play();
            else
                Emitting = false;
        }
    }
    Redraw();
}

static Rgba Mixed(const std::vector<Rgba>& colors, float share)
{
    float at = share * float(colors.size() - 1), part = at - std::floor(at);
    const Rgba &a = colors[size_t(at)], &b = colors[std::min(size_t(at) + 1, colors.size() - 1)];
    auto mix = [part](float x, float y) { return x + (y - x) * part; };
    return {mix(a.R, b.R), mix(a.G, b.G), mix(a.B, b.B), mix(a.A, b.A)};
}

void Particles::Build(Mesh& mesh)
{
    mesh.Use(Picture ? Picture->Page : nullptr);
    Rect uv = Picture ? Picture->Uv : Rect{};
    Vec2 own = Picture ? Picture->Size : Vec2{1, 1};
    for (const Particle& p : flying)
    {
        float share = p.Age / p.Life;
        Rgba shade = Colors.empty() ? Rgba{} : Mixed(Colors, share);
        uint32_t color = Packed({Color.R * shade.R, Color.G * shade.G, Color.B * shade.B, Color.A * shade.A});
        Vec2 half = own * ((Size + (EndSize - Size) * share) / 2);
        auto corner = [&](Vec2 world, float right, float up, uint32_t tint)
        { return mesh.Add({Object->ToLocal(world), {uv.X + uv.Width * right, uv.Y + uv.Height * up}, tint}); };
        auto fill = [&](uint32_t a, uint32_t b, uint32_t c, uint32_t d)
        {
            mesh.Triangle(a, b, c);
            mesh.Triangle(a, c, d);
        };
        if (Trail > 0 && p.Velocity.Length() > 0)
        {
            Vec2 end = p.Place - p.Velocity * std::min(Trail, p.Age), across = Turned(p.Velocity, 90) * (half.X / p.Velocity.Length());
            uint32_t gone = color & 0xffffff;
            fill(corner(p.Place - across, 0.5f, 0.5f, color), corner(p.Place + across, 0.5f, 0.5f, color),
                 corner(end + across, 0.5f, 0.5f, gone), corner(end - across, 0.5f, 0.5f, gone));
        }
        Vec2 right = Turned({half.X, 0}, p.Angle), up = Turned({0, half.Y}, p.Angle);
        fill(corner(p.Place - right - up, 0, 0, color), corner(p.Place + right - up, 1, 0, color),
             corner(p.Place + right + up, 1, 1, color), corner(p.Place - right + up, 0, 1, color));
    }
}

}
