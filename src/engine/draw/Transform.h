#pragma once

#include "engine/core/Maths.h"

namespace Engine
{

// Scales, turns and moves points: from one space into another.
struct Transform
{
    Vec2 Right{1, 0}, Up{0, 1}; // where one unit to the right and one up lead
    Vec2 At;                    // where the origin comes to lie

    constexpr Vec2 operator()(Vec2 p) const { return {Right.X * p.X + Up.X * p.Y + At.X, Right.Y * p.X + Up.Y * p.Y + At.Y}; }

    // First `inner`, then `outer`.
    friend constexpr Transform operator*(const Transform& outer, const Transform& inner)
    {
        auto turned = [&](Vec2 v) { return Vec2{outer.Right.X * v.X + outer.Up.X * v.Y, outer.Right.Y * v.X + outer.Up.Y * v.Y}; };
        return {turned(inner.Right), turned(inner.Up), outer(inner.At)};
    }

    constexpr float Area() const { return Right.X * Up.Y - Right.Y * Up.X; } // 0: everything falls on a line

    // Only for an area other than 0.
    constexpr Transform Inverse() const
    {
        float a = Area();
        Transform back{{Up.Y / a, -Right.Y / a}, {-Up.X / a, Right.X / a}, {}};
        Vec2 at = back(At);
        back.At = {-at.X, -at.Y};
        return back;
    }
};

}
