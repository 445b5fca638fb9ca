#pragma once

#include "engine/core/tweens/Tween.h"
#include "ui/views/BasicTabView.h"

namespace Engine
{
class CanvasGroup;
class HorizontalLayout;
class Label;
}

namespace ThornwakeIsland
{

class CounterView;

// A tab of the build dial and of the shop: an icon, beside which its name unfolds while it is the chosen one.
class BuildTabView : public BasicTabView
{
public:
    // Set by the scene.
    Engine::HorizontalLayout* textHorizontalView = nullptr; // icon and name
    Engine::Label* text = nullptr;
    Engine::CanvasGroup* textCanvasGroup = nullptr; // of the name
    CounterView* counterView = nullptr;

    // How much waits there, as its badge says.
    int Count() const;
    void SetCount(int count);

    void Shrink() override;
    void Expand() override;

protected:
    void OnEnable() override;

private:
    float Folded() const; // the space at which the name lies behind the icon
    void Unfold(float alpha, float fadeSeconds, float delay, float spacing);

    Engine::Tween textCanvasTweener;
};

}
