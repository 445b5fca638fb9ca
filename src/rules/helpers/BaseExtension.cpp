/*
 * Arithmetic on amounts, modifiers, prices, assignments and timed effects. A modifier is first
 * worked out against an amount by Add, which writes the result into the modifier itself; the
 * change it returns can go to Change, and Remove gives the inverse of what the modifier then
 * holds. Anything that depends on time asks ProjectedNow, so assignments and effects are measured
 * by the same clock.
 */
#include "rules/helpers/BaseExtension.h"

#include "content/records/Assignment.h"
#include "content/records/IconInfo.h"
#include "content/records/game/World.h"
#include "content/records/items/Item.h"
#include "content/store/Collection.h"
#include "rules/helpers/DurationExtension.h"
#include "rules/work/Hourglass.h"

#include <algorithm>
#include <cmath>
#include <limits>

namespace ThornwakeIsland::Logic::BaseExtension
{

using Data::Hourglass::ProjectedNow;

bool IsEqual(float a, float b)
{
    // The tolerance grows with the numbers: 1000000 and 1000000.5 count as equal. The tiny lower
    // limit is needed for zero against zero, where the comparison would otherwise be 0 < 0.
    // Against zero, practically nothing but zero itself is equal.
    float lastDigits = 0.000001f * std::max(std::abs(a), std::abs(b));
    return std::abs(a - b) < std::max(lastDigits, 8 * std::numeric_limits<float>::denorm_min());
}

bool IsFull(const Data::Amount* amount)
{
    return amount && !amount->Unlimited && IsEqual(amount->Current(), amount->Max);
}

bool IsEmpty(const Data::Amount* amount)
{
    return amount && !amount->Unlimited && IsEqual(amount->Current(), amount->Min);
}

float Progress(const Data::Amount* amount)
{
    // Without a range there is nothing to divide by. With Min 10, Max 30 and 15 there, the result
    // is 0.25.
    if (!amount || IsEqual(amount->Max - amount->Min, 0)) return 0;
    return std::clamp((amount->Current() - amount->Min) / (amount->Max - amount->Min), 0.f, 1.f);
}

Data::Change ToParticle(const Data::Amount* amount)
{
    // Unlike its neighbours, this one needs an amount that isn't null.
    return {amount->Current(), amount->Max, amount->Min};
}

// Max moves before the current value, so a change that raises both by 5 has room for its 5; Min
// moves last, so the current value is still held to the old one. For limited amounts, the parts
// that changed come back without their sign. Sequence goes up even when the amount is unlimited or
// the change is zero.
Data::Change Change(Data::Amount* amount, const Data::Change& change)
{
    if (!amount) return {};
    amount->Sequence += 1;
    if (amount->Unlimited) return change;

    Data::Change applied = change;
    if (!IsEqual(change.Current, 0)) // a bound that was moved may have left more than is there, or less
    {
        // If Max alone fell from 20 to 10, RawCurrent may still be 20. Taking 3 must then start
        // from 10 and leave 7; from 20 it would end at 10, as if nothing had been taken.
        if (!amount->Overflow) amount->RawCurrent = std::min(amount->RawCurrent, amount->Max);
        if (!amount->Underflow) amount->RawCurrent = std::max(amount->RawCurrent, amount->Min);
    }
    if (!IsEqual(change.Max, 0))
    {
        amount->Max += change.Max;
        applied.Max = std::abs(change.Max);
    }
    if (!IsEqual(change.Current, 0))
    {
        float part = change.Current;
        if (!amount->Underflow && amount->RawCurrent + part < amount->Min) part = -amount->Current();
        // What is reported is what fitted: at 8 of 10, adding 5 reports 2, and RawCurrent ends at
        // 10.
        if (!amount->Overflow && amount->RawCurrent + part > amount->Max) part = amount->Max - amount->Current();
        applied.Current = std::abs(part);

        amount->RawCurrent += change.Current;
        if (!amount->Underflow) amount->RawCurrent = std::max(amount->RawCurrent, amount->Min);
        if (!amount->Overflow) amount->RawCurrent = std::min(amount->RawCurrent, amount->Max);
    }
    if (!IsEqual(change.Min, 0))
    {
        amount->Min += change.Min;
        applied.Min = std::abs(change.Min);
    }
    return applied;
}

void Change(Data::Modifier& modifier, const Data::Change& change)
{
    modifier.Current += change.Current;
    modifier.Max += change.Max;
    modifier.Min += change.Min;
}

Data::Change Add(const Data::Modifier& modifier)
{
    return {modifier.Current, modifier.Max, modifier.Min};
}

// Works out what the modifier names as parts of an amount.
static Data::Change Resolve(Data::Modifier& modifier, const Data::Amount* amount)
{
    auto resolve = [&](const Text& target, float& value)
    {
        // The target picks the source, and the value is overwritten in the modifier: "percentMax"
        // with a Max of 200 and PercentMax 0.25 gives 50. Other targets leave the fixed number
        // alone.
        if (target == "percentCurrent") value = amount->Current() * modifier.PercentCurrent;
        if (target == "percentMax") value = amount->Max * modifier.PercentMax;
    };
    // Without an amount even fixed numbers count for nothing.
    if (!amount) return {};
    resolve(modifier.TargetCurrent, modifier.Current);
    resolve(modifier.TargetMax, modifier.Max);
    return Add(modifier);
}

Data::Change Add(Data::Modifier& modifier, const Data::ItemAmount* amount)
{
    return amount && amount->Item ? Resolve(modifier, amount) : Data::Change();
}

Data::Change Add(Data::Modifier& modifier, const Data::Item* item)
{
    return item ? Resolve(modifier, item->Amount) : Data::Change();
}

Data::Change Add(Data::ItemModifier& modifier)
{
    return Add(modifier, modifier.Item);
}

Data::Change AddRecalculated(Data::ItemModifier& modifier)
{
    Data::Change change = Add(modifier);
    // Only the returned change is rounded; the modifier keeps the exact numbers.
    return {RecalculateCost(change.Current), RecalculateCost(change.Max), change.Min};
}

float RecalculateCost(float cost)
{
    // Floor goes down for negative numbers too: -2.5 becomes -3.
    if (std::abs(cost) < 1000) return std::floor(cost);
    float step = 1000;
    while (std::abs(std::floor(cost)) >= step * 10'000) step *= 10;
    // The step grows tenfold from ten million on, so 12345 becomes 12000 and 12345678 becomes
    // 12340000.
    return std::floor(cost / step) * step;
}

float RoundPrice(float price)
{
    float whole = std::round(price);
    // Prices round up, but float noise mustn't cost a whole unit: 3.2 becomes 4, 3.0000002 stays
    // 3.
    return IsEqual(price, whole) ? whole : std::ceil(price);
}

Data::Change Remove(const Data::Modifier& modifier)
{
    // Percentages aren't worked out anew, so what was added comes off again even if the amount has
    // changed since.
    return Add(modifier).Inverse();
}

double Progress(Data::Assignment* assignment)
{
    double total = (assignment->End - assignment->Start).TotalMilliseconds();
    double done = total - (assignment->End - ProjectedNow()).TotalMilliseconds();
    // The test for zero keeps 0 / 0 out when an assignment without length has just started. With
    // 60 seconds in all and 15 left, the result is 0.75.
    assignment->Progress = done == 0 ? 0 : std::clamp(done / total, 0.0, 1.0);
    return assignment->Progress;
}

// Moves Start and End around the present so that the given share is done: of 60 seconds at 0.25,
// 15 lie behind and 45 ahead. It returns the whole length in milliseconds, not the progress, and
// leaves the Progress field to the other overload.
double Progress(Data::Assignment* assignment, double progress)
{
    double total = DurationExtension::ProjectedDuration(assignment->Location).TotalMilliseconds();
    DateTime now = ProjectedNow();
    assignment->Start = now - TimeSpan::FromMilliseconds(std::trunc(total * progress));
    assignment->End = now + TimeSpan::FromMilliseconds(std::trunc((1 - progress) * total));
    return total;
}

// One that is still to begin was started by a wrong clock, and is over: nobody waits until then.
bool IsReady(const Data::TimedEffect* effect)
{
    DateTime now = ProjectedNow();
    return effect && (effect->CooldownEnd < now || now < effect->EffectStart);
}

bool IsActive(const Data::TimedEffect* effect)
{
    return IsActive(effect, ProjectedNow());
}

bool IsActive(const Data::TimedEffect* effect, DateTime time)
{
    // The start belongs to the effect, the end no longer does.
    return effect && effect->EffectStart <= time && time < effect->EffectEnd;
}

bool IsCooldown(const Data::TimedEffect* effect)
{
    DateTime now = ProjectedNow();
    // No effect at all counts as cooling down here, and as not ready in IsReady.
    return !effect || (effect->CooldownStart < now && now < effect->CooldownEnd);
}

Data::TimedEffect* BeginEffect(TimeSpan active, TimeSpan cooldown)
{
    auto* effect = New<Data::TimedEffect>();
    effect->EffectStart = ProjectedNow();
    // The cooldown begins where the effect ends: 10 seconds active and 30 of cooldown are over 40
    // seconds after the start.
    effect->EffectEnd = effect->CooldownStart = effect->EffectStart + active;
    effect->CooldownEnd = effect->EffectEnd + cooldown;
    return effect;
}

Engine::Sprite* GetIcon(const Data::IconInfo* icons)
{
    return icons ? Data::Collection::FindIcon(icons->IconId, Data::Collection::Flavor) : nullptr;
}

}
