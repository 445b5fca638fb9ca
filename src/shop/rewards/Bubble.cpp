#include "shop/rewards/Bubble.h"

#include "engine/core/tweens/Tweens.h"

#include <algorithm>
#include <deque>

namespace ThornwakeIsland
{

using namespace Engine;

static std::deque<Bubble*> turns; // the bubbles that are shown; of those above one thing the first pops up, the others wait

void Bubble::OnEnable()
{
    face->SetScale({0, 0});
    turns.push_back(this);
}

void Bubble::OnDisable()
{
    Tweens::Kill(face);
    std::erase(turns, this);
}

bool Bubble::HasTurn() const
{
    auto isBeside = [this](const Bubble* other) { return other->Object->Parent() == Object->Parent(); };
    return *std::ranges::find_if(turns, isBeside) == this;
}

void Bubble::OnFrame()
{
    if (HasTurn() && !Tweens::IsRunning(face)) Pop();
}

void Bubble::Pop()
{
    Tweens::Sequence(face)
        .Interval(pause)
        .Append(Tweens::Scale(face, {1, 1}, 1.3f).SetEase(Ease::OutElastic))
        .Interval(4)
        .Append(Tweens::Scale(face, {0, 0}, 0.4f).SetEase(Ease::InBack))
        .Call(this, &Bubble::Pass);
}

void Bubble::Pass()
{
    std::erase(turns, this);
    turns.push_back(this);
}

}
