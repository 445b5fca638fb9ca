#include "engine/core/tweens/TweenRecord.h"
#include "engine/core/Log.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/Tweens.h"

#include <algorithm>

namespace Engine
{

// Never destroyed: what they hold stays reachable.
static auto& running = *new std::vector<TweenRecord*>; // in the order they were started
static auto& idle = *new std::vector<TweenRecord*>;
static bool dirty = false; // some are over

TweenRecord* TweenRecord::Start(Trackable* target, float seconds)
{
    if (!target) return nullptr;
    TweenRecord* record = nullptr;
    if (idle.empty())
        record = new TweenRecord;
    else
    {
        record = idle.back();
        idle.pop_back();
        auto parts = std::move(record->Parts); // with its memory
        uint32_t serial = record->Serial;
        *record = TweenRecord();
        record->Parts = std::move(parts);
        record->Serial = serial;
    }
    record->Over = false;
    record->MadeIn = Time::Frame();
    record->Since = Time::Now();
    record->Ease = TweenDefaults::Ease;
    record->Seconds = std::max(seconds, 0.f);
    record->Target = target;
    running.push_back(record);
    return record;
}

void TweenRecord::Kill()
{
    if (Over) return;
    Over = dirty = true;
    for (Part& part : Parts)
        if (TweenRecord* inner = part.Moves.Record()) inner->Kill();
}

double TweenRecord::Length() const
{
    return Loops < 0 ? INFINITY : double(Seconds) * Loops;
}

template<class A, class... V> void TweenRecord::Call(A& action, V... values)
{
    if (!action) return;
    ++Busy;
    try
    {
        action(values...);
    }
    catch (...)
    {
        Log::CaughtIn("callback of a tween of ", action.Owner());
    }
    --Busy;
}

void TweenRecord::Advance(double at, bool withCallbacks)
{
    if (!Target) return Kill();
    at -= Delay;
    if (at < -Time::Tolerance) return;
    bool ends = at >= Length() - Time::Tolerance;
    ++Busy;
    MoveTo(ends ? Length() : std::max(at, 0.0), withCallbacks); // a hair too early is still the beginning
    --Busy;
    if (!ends || Over) return;
    Kill();
    if (!withCallbacks) return;
    Action<> end = std::move(OnEnd); // it may start the next one
    Call(end);
}

void TweenRecord::MoveTo(double at, bool withCallbacks)
{
    if (!IsSequence) return Apply(at);
    int turn = Seconds > 0 ? int(std::min((at + Time::Tolerance) / Seconds, 1e9)) : 0;
    if (Loops >= 0) turn = std::min(turn, Loops - 1);
    bool yoyo = Loop == LoopKind::Yoyo;
    if (turn < Turn) // it is a part of something that runs back
    {
        Travel(0, false);
        Turn = turn;
    }
    while (Turn < turn && !Over) // finishes the rounds in between
    {
        Travel(yoyo && Turn % 2 ? 0 : Seconds, withCallbacks);
        ++Turn;
        if (yoyo) continue;
        Travel(0, false);
        Place = -1;
    }
    if (Over) return;
    double local = std::clamp(at - turn * double(Seconds), 0.0, double(Seconds));
    Travel(yoyo && turn % 2 ? Seconds - local : local, withCallbacks);
}

// Sets the value for a time within all rounds.
void TweenRecord::Apply(double at)
{
    if (!Begun)
    {
        Begun = true;
        if (Get && !FromIsSet && !Relative) From = Get(Object);
    }

    double rounds = Seconds > 0 ? at / Seconds : Loops;
    double round = std::floor(rounds);
    if (Loops >= 0 && round >= Loops) round = Loops - 1; // its very end
    float t = float(rounds - round);
    if (Loop == LoopKind::Yoyo && std::fmod(round, 2) == 1) t = 1 - t;
    float share = Ease::At(Ease, t);

    TweenValue value;
    for (int i = 0; i < 4; ++i)
    {
        value.N[i] = share == 1 ? To.N[i] : From.N[i] + (To.N[i] - From.N[i]) * share;
        if (Snap) value.N[i] = Round(value.N[i]);
    }
    if (Relative)
    {
        TweenValue now = Get(Object);
        for (int i = 0; i < 4; ++i) now.N[i] += value.N[i] - Added.N[i];
        Added = value;
        Set(Object, now);
    }
    else if (Set)
        Set(Object, value);
    Call(Function, value.N[0]);
    Call(OnStep, value.N[0]);
}

// Moves a sequence's own clock, forwards or backwards, through everything that lies between.
void TweenRecord::Travel(double to, bool withCallbacks)
{
    double from = std::exchange(Place, to);
    if (to >= from)
        for (size_t i = 0; i < Parts.size() && !Over; ++i) Visit(Parts[i], from, to, withCallbacks);
    else
        for (size_t i = Parts.size(); i-- > 0 && !Over;) Visit(Parts[i], from, to, withCallbacks);
}

void TweenRecord::Visit(Part& part, double from, double to, bool withCallbacks)
{
    if (part.Call)
    {
        if (withCallbacks && (from < part.Start) != (to < part.Start)) Call(part.Call);
        return;
    }
    TweenRecord* inner = part.Moves.Record();
    if (!inner) return;
    if (!inner->Target) return inner->Kill();
    double begin = part.Start + inner->Delay, end = begin + inner->Length();
    if (begin > std::max(from, to) || end < std::min(from, to)) return;
    inner->MoveTo(std::clamp(to, begin, end) - begin, withCallbacks);
    if (withCallbacks && from < end && to >= end) inner->Call(inner->OnEnd);
}

// ---- All of them ----

void Tweens::Step()
{
    for (size_t i = 0; i < running.size(); ++i)
    {
        TweenRecord& record = *running[i];
        if (record.Over || record.IsPart || record.MadeIn >= Time::Frame()) continue;
        record.Advance(Time::Now() - record.Since, true);
    }
    if (!std::exchange(dirty, false)) return;
    std::erase_if(running,
                  [](TweenRecord* record)
                  {
                      if (!record->Over) return false;
                      if (record->Busy > 0) return !(dirty = true); // ended by a callback of its own
                      ++record->Serial;
                      record->OnStep.Clear();
                      record->OnEnd.Clear();
                      record->Function.Clear();
                      record->Target = nullptr;
                      record->Parts.clear();
                      idle.push_back(record);
                      return true;
                  });
}

void Tweens::Kill(const Trackable* target)
{
    if (!target) return;
    for (size_t i = 0; i < running.size(); ++i)
        if (running[i]->Target == target) running[i]->Kill();
}

void Tweens::Complete(const Trackable* target, bool withCallback)
{
    if (!target) return;
    for (size_t i = 0, count = running.size(); i < count; ++i)
        if (running[i]->Target == target && !running[i]->IsPart) Tween(running[i]).Complete(withCallback);
}

bool Tweens::IsRunning(const Trackable* target)
{
    return target && std::ranges::any_of(running, [=](TweenRecord* record) { return !record->Over && record->Target == target; });
}

void Tweens::KillAll()
{
    for (TweenRecord* record : running) record->Kill();
}

}
