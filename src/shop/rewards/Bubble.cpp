#include "shop/rewards/Bubble.h"

#include "engine/core/tweens/Tweens.h"

#include <deque>

namespace ThornwakeIsland
{

using namespace Engine;

static std::deque<Bubble*> turns; // of those that are shown; the first has it

void Bubble::OnEnable()
{
    Object->SetScale({0, 0});
    turns.push_back(this);
}

void Bubble::OnDisable()
{
    Tweens::Kill(Object);
    std::erase(turns, this);
}

void Bubble::OnFrame()
{
    if (turns.front() == this && !Tweens::IsRunning(Object)) Pop();
}

void Bubble::Pop()
{
    Tweens::Sequence(Object)
        .Interval(5)
        .Append(Tweens::Scale(Object, {1, 1}, 1.3f).SetEase(Ease::OutElastic))
        .Interval(4)
        .Append(Tweens::Scale(Object, {0, 0}, 0.4f).SetEase(Ease::InBack))
        .Call(this, &Bubble::Pass);
}

void Bubble::Pass()
{
    std::erase(turns, this);
    turns.push_back(this);
}

}
