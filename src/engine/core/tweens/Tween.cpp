#include "engine/core/tweens/Tween.h"
#include "engine/core/Time.h"
#include "engine/core/tweens/TweenRecord.h"

namespace Engine
{

Tween::Tween(TweenRecord* record) : record(record), serial(record ? record->Serial : 0) {}

TweenRecord* Tween::Record() const
{
    return record && record->Serial == serial && !record->Over ? record : nullptr;
}

bool Tween::IsRunning() const
{
    return Record();
}

// ---- Settings ----

Tween Tween::SetEase(Ease::Kind ease)
{
    if (TweenRecord* r = Record()) r->Ease = ease;
    return *this;
}

Tween Tween::SetDelay(float seconds)
{
    if (TweenRecord* r = Record()) r->Delay = seconds;
    return *this;
}

Tween Tween::SetLoops(int count, LoopKind kind)
{
    if (TweenRecord* r = Record())
    {
        r->Loops = count < 0 ? -1 : std::max(count, 1);
        r->Loop = kind;
    }
    return *this;
}

Tween Tween::Snap()
{
    if (TweenRecord* r = Record()) r->Snap = true;
    return *this;
}

Tween Tween::From(TweenValue value)
{
    TweenRecord* r = Record();
    if (!r) return *this;
    r->From = value;
    r->FromIsSet = true;
    if (r->Set && !r->Relative) r->Set(r->Object, value);
    return *this;
}

Action<float>* Tween::StepAction()
{
    TweenRecord* r = Record();
    return r ? &r->OnStep : nullptr;
}

Action<>* Tween::EndAction()
{
    TweenRecord* r = Record();
    return r ? &r->OnEnd : nullptr;
}

// ---- Control ----

void Tween::Skip(float seconds)
{
    if (TweenRecord* r = Record()) r->Since -= seconds;
}

void Tween::ChangeValues(TweenValue from, TweenValue to)
{
    TweenRecord* r = Record();
    if (!r) return;
    r->From = from;
    r->To = to;
    r->FromIsSet = true;
}

void Tween::Complete(bool withCallback)
{
    if (TweenRecord* r = Record(); r && std::isfinite(r->Length())) r->Advance(r->Delay + r->Length(), withCallback);
}

void Tween::Kill()
{
    if (TweenRecord* r = Record()) r->Kill();
}

}
