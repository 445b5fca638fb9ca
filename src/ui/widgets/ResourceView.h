#pragma once

#include "content/records/items/Item.h"
#include "ui/text/FontManager.h"
#include "ui/views/ContainerView.h"

namespace Engine
{
class Image;
class Label;
}

namespace ThornwakeIsland
{

class StatAnimator;

// How much the player has of one resource, and how full the store is.
class ResourceView : public ContainerView<Data::Resource>
{
public:
    // Set by the template.
    Engine::Image* icon = nullptr;
    Engine::Label* statText = nullptr;
    Engine::Node* bar = nullptr;
    Engine::Node* plus = nullptr; // shown when there is a shop to buy more in
    StatAnimator* statAnimator = nullptr;
    ComplexFontColor textColor, textColorFull;

    Engine::Node* AnimationTarget() const; // where flying icons land
    void Delay(float seconds);             // holds the number back while icons still fly

    void Init() override;
    void Refresh() override;

protected:
    void OnModelChange() override;

private:
    void UpdateValues();
};

}
