#pragma once

#include <cmath>
#include <numbers>

namespace Engine
{

struct Vec2
{
    float X = 0, Y = 0;

    friend constexpr Vec2 operator+(Vec2 a, Vec2 b) { return {a.X + b.X, a.Y + b.Y}; }
    friend constexpr Vec2 operator-(Vec2 a, Vec2 b) { return {a.X - b.X, a.Y - b.Y}; }
    friend constexpr Vec2 operator-(Vec2 a) { return {-a.X, -a.Y}; }
    friend constexpr Vec2 operator*(Vec2 a, Vec2 b) { return {a.X * b.X, a.Y * b.Y}; }
    friend constexpr Vec2 operator*(Vec2 a, float factor) { return {a.X * factor, a.Y * factor}; }
    friend constexpr Vec2 operator/(Vec2 a, Vec2 b) { return {a.X / b.X, a.Y / b.Y}; }
    friend constexpr Vec2 operator/(Vec2 a, float divisor) { return {a.X / divisor, a.Y / divisor}; }
    constexpr Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    constexpr Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    friend constexpr bool operator==(Vec2, Vec2) = default;

    float Length() const { return std::hypot(X, Y); }
};

struct Vec3
{
    float X = 0, Y = 0, Z = 0;
    friend constexpr bool operator==(Vec3, Vec3) = default;
};

// From its lower left corner.
struct Rect
{
    float X = 0, Y = 0, Width = 0, Height = 0;

    constexpr Vec2 Min() const { return {X, Y}; }
    constexpr Vec2 Max() const { return {X + Width, Y + Height}; }
    constexpr Vec2 Size() const { return {Width, Height}; }
    constexpr Vec2 Center() const { return {X + Width / 2, Y + Height / 2}; }
    constexpr bool Contains(Vec2 p) const { return p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height; }
    static constexpr Rect Between(Vec2 min, Vec2 max) { return {min.X, min.Y, max.X - min.X, max.Y - min.Y}; }
    friend constexpr bool operator==(Rect, Rect) = default;
};

// A colour; each part runs from 0 to 1.
struct Rgba
{
    float R = 1, G = 1, B = 1, A = 1;
    friend constexpr bool operator==(Rgba, Rgba) = default;
};

// Halves go to the even neighbour.
inline float Round(float x)
{
    return std::nearbyint(x);
}
inline double Round(double x)
{
    return std::nearbyint(x);
}

// Turned counter-clockwise.
inline Vec2 Turned(Vec2 v, float degrees)
{
    if (degrees == 0) return v;
    float angle = degrees * std::numbers::pi_v<float> / 180, c = std::cos(angle), s = std::sin(angle);
    return {v.X * c - v.Y * s, v.X * s + v.Y * c};
}

// One step of a critically damped spring: answers the next place on the way to the target, which it never passes.
// `smoothTime` is about how long the way takes; `velocity` is kept by the caller from step to step.
float Damp(float place, float target, float& velocity, float smoothTime, float delta);
Vec2 Damp(Vec2 place, Vec2 target, Vec2& velocity, float smoothTime, float delta);

}
