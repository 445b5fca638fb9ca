#pragma once

#include "content/records/Amount.h"
#include "content/records/Modifier.h"
#include "engine/core/Random.h"

#include <vector>

namespace Engine
{
struct Sprite;
}

namespace ThornwakeIsland::Data
{
class Assignment;
class IconInfo;
class TimedEffect;
}

// How amounts are counted and changed, how a modifier becomes a change, how far work is and whether an effect is on.
// These rules stand here and nowhere else.
namespace ThornwakeIsland::Logic::BaseExtension
{

// Equal but for the last digits of single precision. Only what is as good as 0 equals 0.
bool IsEqual(float a, float b);

// An unlimited amount, and one that isn't there, is neither full nor empty.
bool IsFull(const Data::Amount* amount);
bool IsEmpty(const Data::Amount* amount);

// How far the amount is from its Min to its Max, as 0 to 1; 0 when both are the same.
float Progress(const Data::Amount* amount);

// The amount's three numbers (least, present and most) as they are now.
Data::Change ToParticle(const Data::Amount* amount);

// Changes the bound first, then the value within its bounds, the lower bound last. Answers what was really applied, without
// signs. An unlimited amount only counts the change, and answers it as it was.
Data::Change Change(Data::Amount* amount, const Data::Change& change);

void Change(Data::Modifier& modifier, const Data::Change& change);

// A modifier as the change it makes. Parts of what is there are worked out from the amount and stay written in the modifier,
// so that it shows the same numbers afterwards. Without an item there is no change.
Data::Change Add(const Data::Modifier& modifier);
Data::Change Add(Data::Modifier& modifier, const Data::ItemAmount* amount);
Data::Change Add(Data::Modifier& modifier, const Data::Item* item);
Data::Change Add(Data::ItemModifier& modifier);

// The same for a price that the player is shown: rounded by RecalculateCost.
Data::Change AddRecalculated(Data::ItemModifier& modifier);

// A price that is easy to read: whole numbers below 1,000, whole thousands up to 9,999,999, four leading digits above.
float RecalculateCost(float cost);

// A part of a price, in the whole units that are paid: half of 5 is 3.
float RoundPrice(float price);

// The modifier that undoes this one.
Data::Change Remove(const Data::Modifier& modifier);

// How far running work is, 0 to 1; also kept in the assignment.
double Progress(Data::Assignment* assignment);

// Moves start and end of running work so that it is this far now and lasts as long as its place takes at present. Answers
// that time in milliseconds.
double Progress(Data::Assignment* assignment, double progress);

// The state of a boost that works for a while and then rests. When there is no boost it isn't ready and isn't active, and counts as
// resting.
bool IsReady(const Data::TimedEffect* effect);
bool IsActive(const Data::TimedEffect* effect);
bool IsActive(const Data::TimedEffect* effect, DateTime time);
bool IsCooldown(const Data::TimedEffect* effect);

// A new boost that begins now. The caller puts it in the place of the old one, which isn't changed.
Data::TimedEffect* BeginEffect(TimeSpan active, TimeSpan cooldown);

// The object's picture, or null when it has none.
Engine::Sprite* GetIcon(const Data::IconInfo* icons);

// Shuffles a list. The same seed gives the same order every time; 0 means another order each time.
template<class T> void Shuffle(std::vector<T>& list, int seed = -1)
{
    Engine::Random seeded{uint64_t(seed)};
    Engine::Random& random = seed > 0 ? seeded : Engine::Random::Shared();
    for (int left = int(list.size()); left > 1; --left) std::swap(list[random.Range(0, left)], list[left - 1]);
}

}
