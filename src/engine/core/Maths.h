#pragma once
#include <algorithm>
#include <cmath>
#include <numbers>

namespace Engine
{
struct Vec2
{
    float X = 0, Y = 0;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.X + b.X, a.Y + b.Y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.X - b.X, a.Y - b.Y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.X * b.X, a.Y * b.Y}; }
    friend Vec2 operator*(Vec2 a, float f) { return {a.X * f, a.Y * f}; }
    friend bool operator==(Vec2, Vec2) = default;
    float Length() const { return std::hypot(X, Y); }
};
struct Rect
{
    float X = 0, Y = 0, Width = 0, Height = 0;
    bool Contains(Vec2 p) const { return p.X >= X && p.Y >= Y && p.X < X + Width && p.Y < Y + Height; }
};
struct Rgba
{
    float R = 1, G = 1, B = 1, A = 1;
    friend bool operator==(Rgba, Rgba) = default;
};

inline Vec2 Turned(Vec2 v, float degrees)
{
    if (degrees == 0) return v;
    float a = degrees * std::numbers::pi_v<float> / 180, c = std::cos(a), s = std::sin(a);
    return {v.X * c - v.Y * s, v.X * s + v.Y * c};
}

inline float Damp(float place, float target, float& velocity, float smoothTime, float delta)
{
    float s = std::max(smoothTime, 0.0001f), w = 2 / s, x = w * delta, k = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
    float change = place - target, t = (velocity + w * change) * delta;
    velocity = (velocity - w * t) * k;
    float next = target + (change + t) * k;
    if (place != target && (target > place) == (next > target))
    {
        next = target;
        velocity = 0;
    }
    return next;
}
inline Vec2 Damp(Vec2 place, Vec2 target, Vec2& velocity, float smoothTime, float delta)
{
    return {Damp(place.X, target.X, velocity.X, smoothTime, delta), Damp(place.Y, target.Y, velocity.Y, smoothTime, delta)};
}
}
