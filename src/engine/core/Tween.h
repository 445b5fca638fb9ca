#pragma once
#include "engine/core/Action.h"
#include "engine/core/Maths.h"
#include "engine/core/Ref.h"
#include "engine/core/Time.h"
#include <vector>

namespace Engine
{
class Node;
class Graphic;
class CanvasGroup;
namespace Ease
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
    InBack,
    OutBack,
    InOutBack,
    OutElastic
};
float At(Kind kind, float t);
}
namespace TweenDefaults
{
inline Engine::Ease::Kind Ease = Engine::Ease::OutQuad;
inline float Overshoot = 1.2f;
}
enum class LoopKind : uint8_t
{
    Restart,
    Yoyo
};

// What a tween moves: up to four numbers. {1, 1}, 0.5f, a Vec2 and a colour all fit.
struct TweenValue
{
    float N[4]{};
    TweenValue() = default;
    TweenValue(float x, float y = 0, float z = 0, float w = 0) : N{x, y, z, w} {}
    TweenValue(Vec2 v) : N{v.X, v.Y} {}
    TweenValue(Rgba c) : N{c.R, c.G, c.B, c.A} {}
    operator Vec2() const { return {N[0], N[1]}; }
};

struct TweenRecord;
class Tween
{
public:
    Tween SetEase(Ease::Kind ease);
    Tween SetDelay(float seconds);
    Tween SetLoops(int count, LoopKind kind = LoopKind::Restart);
    Tween Snap();
    Tween From(TweenValue value); // puts the target there now
    template<class... F> Tween OnStep(F&&... f)
    {
        if (auto* a = StepAction()) *a = Action<float>(std::forward<F>(f)...);
        return *this;
    }
    template<class... F> Tween OnEnd(F&&... f)
    {
        if (auto* a = EndAction()) *a = Action<>(std::forward<F>(f)...);
        return *this;
    }
    void Pause();
    void Play();
    void Restart();
    void ChangeValues(TweenValue from, TweenValue to);
    void Complete(bool withCallback = true);
    void Kill();
    bool IsRunning() const;

    TweenRecord* record = nullptr;
    uint32_t serial = 0;
protected:
    Action<float>* StepAction();
    Action<>* EndAction();
};
class Sequence : public Tween
{
public:
    Sequence Append(Tween t);
    Sequence Join(Tween t);
    Sequence Insert(float at, Tween t);
    Sequence Interval(float seconds);
    template<class... F> Sequence Call(F&&... f)
    {
        AddCall(Action<>(std::forward<F>(f)...));
        return *this;
    }
private:
    void AddCall(Action<> a);
};

namespace Tweens
{
Tween Move(Node* node, Vec2 to, float seconds);
Tween MoveWorld(Node* node, Vec2 to, float seconds);
Tween MoveBy(Node* node, Vec2 delta, float seconds);
Tween Scale(Node* node, Vec2 to, float seconds);
Tween Rotate(Node* node, float to, float seconds);
Tween Fade(Graphic* graphic, float to, float seconds);
Tween Fade(CanvasGroup* group, float to, float seconds);
Tween Run(Trackable* owner, float from, float to, float seconds, Action<float> f);
Engine::Sequence Sequence(Trackable* target);
void Kill(const Trackable* target);
void Complete(const Trackable* target, bool withCallback = true);
bool IsRunning(const Trackable* target);
void KillAll();
void Step();
size_t Count();
}
}
