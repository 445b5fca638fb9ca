#pragma once

#include "engine/core/tweens/Tween.h"
#include "ui/views/BasicView.h"
#include "ui/views/GroupOrientation.h"

#include <string_view>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// A small badge at one side of its target, mostly to say that something is new. It is as large as the target and some
// padding, and pulses between two paddings.
class Tag : public BasicView
{
public:
    // Set by the template.
    Engine::Node* containerTransform = nullptr; // what is seen; it moves to the side that the tag sits on
    Engine::Node *topView = nullptr, *bottomView = nullptr, *leftView = nullptr, *rightView = nullptr; // its tip, for each side
    Engine::Node* selectedView = nullptr;                                                              // the tip that is shown
    Engine::Label* tagText = nullptr;                                                                  // may be missing

    int DetailId = 0; // the number of a text that tells more, for whoever shows that

    void SetOrientation(GroupOrientation side);
    void SetSize(const Engine::Node& target);
    void SetPadding(float min, float max); // it pulses from now on
    void SetPadding(float both) { SetPadding(both, both); }
    void SetText(std::string_view text); // a number or a sign beside its picture, until its next target
    void SetOffset(Engine::Vec2 offset);
    void SetAnimate(bool on);

    void Init() override;
    void Clear() override;
    void Refresh() override;
    void OnEnable() override;

private:
    GroupOrientation orientation = GroupOrientation::None;
    Engine::Vec2 size, minPadding, maxPadding, offset;
    bool isAnimating = false;
    Engine::Tween pulse;
};

}
