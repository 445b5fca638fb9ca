#include "ui/views/Tag.h"

#include "engine/core/tweens/Tweens.h"
#include "engine/layout/Layout.h"
#include "engine/letters/Label.h"

namespace ThornwakeIsland
{

using namespace Engine;

void Tag::Init()
{
    Object->SetScale({1, 1});
}

void Tag::Clear()
{
    pulse.Kill();
    offset = {}; // the next target may want it elsewhere
    DetailId = 0;
    if (tagText) tagText->SetText("");
}

void Tag::OnEnable()
{
    if (!selectedView) return;
    for (Node* tip : {topView, bottomView, leftView, rightView}) tip->SetActive(tip == selectedView);
}

void Tag::SetOrientation(GroupOrientation side)
{
    if (side == orientation) return;
    orientation = side;

    auto sit = [this](Node* tip, Vec2 pivot, Vec2 anchor)
    {
        selectedView = tip;
        containerTransform->SetPivot(pivot);
        containerTransform->SetAnchors(anchor, anchor);
    };
    switch (side)
    {
    case GroupOrientation::Top: sit(topView, {0.5f, 1}, {0.5f, 0}); break;
    case GroupOrientation::Left: sit(leftView, {0, 0.5f}, {1, 0.5f}); break;
    case GroupOrientation::Bottom: sit(bottomView, {0.5f, 0}, {0.5f, 1}); break;
    case GroupOrientation::Right: sit(rightView, {1, 0.5f}, {0, 0.5f}); break;
    default: break;
    }
    Layout::Now(*Object);
    if (Object->IsShown()) OnEnable();
}

void Tag::SetSize(const Node& target)
{
    size = target.Size();
    Refresh();
}

void Tag::SetPadding(float min, float max)
{
    minPadding = {min, min};
    maxPadding = {max, max};
    isAnimating = true;
    Refresh();
}

void Tag::SetOffset(Vec2 value)
{
    offset = value;
    Refresh();
}

void Tag::SetText(std::string_view text)
{
    if (!tagText) return;
    tagText->SetText(text);
    Layout::Now(*tagText->Object);
    Refresh();
}

void Tag::SetAnimate(bool on)
{
    isAnimating = on;
    Refresh();
}

void Tag::Refresh()
{
    constexpr float Seconds = 0.5f;
    Object->SetPosition(offset);
    Vec2 small = size + minPadding, large = size + maxPadding;
    if (isAnimating && pulse.IsRunning())
    {
        pulse.ChangeValues(small, large);
        return;
    }
    pulse.Kill();
    Object->SetScale({1, 1});
    Object->SetSize(isAnimating ? small : large);
    if (!isAnimating) return;
    auto toWholePixels = [this](float width) // on both sides: else the picture would change with each frame
    {
        float padding = 2 * Round((width - size.X) / 2);
        Object->SetSize(size + Vec2{padding, padding});
    };
    pulse = Tweens::Size(Object, large, Seconds).SetLoops(-1, LoopKind::Yoyo).SetEase(Ease::InOutSine).OnStep(this, toWholePixels);
}

}
