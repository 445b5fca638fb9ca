#include "engine/core/tweens/Sequence.h"
#include "engine/core/tweens/TweenRecord.h"

#include <algorithm>

namespace Engine
{

Sequence Sequence::Insert(float at, Tween part)
{
    TweenRecord *r = Record(), *inner = part.Record();
    if (!r || !inner) return *this;
    inner->IsPart = true;
    r->JoinAt = at;
    auto place = std::ranges::upper_bound(r->Parts, at, {}, &TweenRecord::Part::Start);
    r->Parts.insert(place, {at, part, {}});
    r->Seconds = std::max(r->Seconds, float(at + inner->Delay + inner->Length()));
    return *this;
}

Sequence Sequence::Append(Tween part)
{
    TweenRecord* r = Record();
    return r ? Insert(r->Seconds, part) : *this;
}

Sequence Sequence::Join(Tween part)
{
    TweenRecord* r = Record();
    return r ? Insert(r->JoinAt, part) : *this;
}

Sequence Sequence::Interval(float seconds)
{
    if (TweenRecord* r = Record()) r->Seconds += seconds;
    return *this;
}

void Sequence::AddCall(Action<> call)
{
    if (TweenRecord* r = Record()) r->Parts.push_back({r->Seconds, Tween(), std::move(call)});
}

}
