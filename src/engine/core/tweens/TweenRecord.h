#pragma once

#include "engine/core/tweens/Tween.h"

#include <vector>

namespace Engine
{

// What the engine keeps of a tween while it runs. Records are used again; handles tell by the serial number whether theirs
// is still meant. Whoever adds a kind of tween makes it with TweenOf.
struct TweenRecord
{
    // Null without a target.
    static TweenRecord* Start(Trackable* target, float seconds);

    void Kill();

    // Puts the target where the tween is `at` seconds after its start, and ends it when its time is over.
    void Advance(double at, bool withCallbacks);

    double Length() const; // of all rounds, without the delay

    // ---- Settings ----
    Ease::Kind Ease = Ease::OutQuad;
    LoopKind Loop = LoopKind::Restart;
    int Loops = 1; // negative: for ever
    float Delay = 0;
    float Seconds = 0; // of one round
    bool Snap = false;
    Action<float> OnStep;
    Action<> OnEnd;

    // ---- What it moves ----
    Ref<Trackable> Target;
    void* Object = nullptr; // the target as its own type, for the next two
    TweenValue (*Get)(void* object) = nullptr;
    void (*Set)(void* object, const TweenValue& value) = nullptr;
    Action<float> Function; // called with the value, in place of Get and Set
    TweenValue From, To;
    bool FromIsSet = false; // otherwise it is read when the movement begins
    bool Relative = false;  // adds its steps to wherever the target is
    TweenValue Added;       // by a relative tween, up to now

    // ---- Where it is ----
    uint32_t Serial = 1;
    bool Over = true;
    bool Begun = false;
    int Busy = 0;        // how many of its callbacks are under way
    uint64_t MadeIn = 0; // the frame; it moves in the next at the earliest
    double Since = 0;

    // ---- A sequence ----
    struct Part
    {
        float Start;
        Tween Moves; // or
        Action<> Call;
    };
    bool IsSequence = false;
    bool IsPart = false;     // moved by its sequence
    std::vector<Part> Parts; // by their start
    float JoinAt = 0;
    double Place = -1; // on its own time line; before the start
    int Turn = 0;      // which round

private:
    void MoveTo(double at, bool withCallbacks);
    void Apply(double at);
    void Travel(double to, bool withCallbacks);
    void Visit(Part& part, double from, double to, bool withCallbacks);
    template<class A, class... V> void Call(A& action, V... values);
};

// A tween of one property, which `get` and `set` reach: functions from T&, and from T& and a TweenValue.
template<class T, auto get, auto set> Tween TweenOf(T* target, TweenValue to, float seconds)
{
    TweenRecord* record = TweenRecord::Start(target, seconds);
    if (!record) return Tween();
    record->Object = target;
    record->Get = [](void* object) -> TweenValue { return get(*static_cast<T*>(object)); };
    record->Set = [](void* object, const TweenValue& value) { set(*static_cast<T*>(object), value); };
    record->To = to;
    return Tween(record);
}

}
