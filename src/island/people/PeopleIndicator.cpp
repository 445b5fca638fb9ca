#include "island/people/PeopleIndicator.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/input/Button.h"
#include "engine/letters/Label.h"

#include <fmt/format.h>

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float ShownWidth = 46, HiddenWidth = 86; // it opens like a curtain

void PeopleIndicator::OnCreate()
{
    left->Clicked.Add(this, [this] { OnNavigateLeft.Raise(); });
    right->Clicked.Add(this, [this] { OnNavigateRight.Raise(); });
    Object->SetSize({HiddenWidth, Object->Size().Y});
    for (Node* part : {counter, leftArrow, rightArrow}) part->SetScale({0, 0});
}

void PeopleIndicator::Set(int newCurrent, int newCount)
{
    if (newCurrent == current && newCount == count) return;
    current = newCurrent;
    count = newCount;
    Refresh();
}

void PeopleIndicator::Refresh()
{
    bool isShown = count > 0;
    if (isShown) peopleCountText->SetText(fmt::format("{}/{}", current + 1, count));
    Tweens::Kill(Object);
    Tweens::Size(Object, {isShown ? ShownWidth : HiddenWidth, Object->Size().Y}, 0.4f).SetEase(Ease::OutQuad);
    for (Node* part : {counter, leftArrow, rightArrow})
    {
        bool isWanted = part == counter ? isShown : count > 1; // there must be somebody to step to
        Tweens::Kill(part);
        Tweens::Scale(part, isWanted ? Vec2{1, 1} : Vec2{}, 0.2f).SetEase(Ease::InQuad);
    }
}

}
