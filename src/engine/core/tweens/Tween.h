#pragma once

#include "engine/core/Action.h"
#include "engine/core/Maths.h"
#include "engine/core/tweens/Ease.h"

namespace Engine
{

struct TweenRecord;

enum class LoopKind : uint8_t
{
    Restart,
    Yoyo // every second round runs backwards
};

// What a tween moves: up to four numbers. {1, 1}, 0.5f, a Vec2 and a colour all fit.
struct TweenValue
{
    float N[4]{};

    TweenValue() = default;
    TweenValue(float x, float y = 0, float z = 0, float w = 0) : N{x, y, z, w} {}
    TweenValue(Vec2 v) : N{v.X, v.Y} {}
    TweenValue(Vec3 v) : N{v.X, v.Y, v.Z} {}
    TweenValue(Rgba c) : N{c.R, c.G, c.B, c.A} {}
    operator Vec2() const { return {N[0], N[1]}; }
    operator Vec3() const { return {N[0], N[1], N[2]}; }
    operator Rgba() const { return {N[0], N[1], N[2], N[3]}; }
};

// A value that moves by itself; Tweens starts them. This is a handle: copy it freely. Once the tween has finished or was
// killed, or when there never was one, it answers IsRunning() == false and ignores everything else.
class Tween
{
public:
    // ---- Settings, chained right after the start ----
    Tween SetEase(Ease::Kind ease);
    Tween SetDelay(float seconds);                                // the start value is read after it
    Tween SetLoops(int count, LoopKind kind = LoopKind::Restart); // -1: for ever
    Tween Snap();                                                 // values are rounded to whole units
    Tween From(TweenValue value);                                 // puts the target there at once, also before a delay

    // With an owner, also as (owner, method), the callback is skipped when the owner has gone: always name it when the function uses
    // `this`. OnStep gets the new value; of several numbers, the first.
    template<class... F> Tween OnStep(F&&... function)
    {
        if (Action<float>* action = StepAction()) *action = Action<float>(std::forward<F>(function)...);
        return *this;
    }
    template<class... F> Tween OnEnd(F&&... function)
    {
        if (Action<>* action = EndAction()) *action = Action<>(std::forward<F>(function)...);
        return *this;
    }

    // ---- Control ----
    void Skip(float seconds);                          // as if that much time had passed
    void ChangeValues(TweenValue from, TweenValue to); // keeps its position in time
    void Complete(bool withCallback = true);           // nothing happens to one that loops for ever
    void Kill();                                       // where it is, without a callback
    bool IsRunning() const;                            // also while waiting for its delay

    explicit Tween(TweenRecord* record = nullptr);
    TweenRecord* Record() const; // null when it is over

protected:
    Action<float>* StepAction();
    Action<>* EndAction();

    TweenRecord* record = nullptr;
    uint32_t serial = 0;
};

}
