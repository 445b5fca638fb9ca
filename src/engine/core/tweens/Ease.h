#pragma once

#include <cstdint>

// The curves along which tweens run.
namespace Engine::Ease
{

enum Kind : uint8_t
{
    Linear,
    InSine,
    OutSine,
    InOutSine,
    InQuad,
    OutQuad,
    InOutQuad,
    InCubic,
    OutCubic,
    InOutCubic,
    InQuart,
    OutQuart,
    InOutQuart,
    InExpo,
    OutExpo,
    InOutExpo,
    InBack,
    OutBack,
    InOutBack,
    InElastic,
    OutElastic,
    InOutElastic,
    InBounce,
    OutBounce,
    InOutBounce
};

// How far along something is at the share t of its time. Both run from 0 to 1; back and elastic curves pass beyond.
float At(Kind kind, float t);

}

// What tweens use when nothing else is set.
namespace Engine::TweenDefaults
{

inline Engine::Ease::Kind Ease = Engine::Ease::OutQuad;
inline float Overshoot = 1.2f; // how far back and elastic curves pass beyond

}
