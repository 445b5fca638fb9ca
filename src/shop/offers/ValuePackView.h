#pragma once

#include "ui/dialogs/DialogView.h"

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

class OfferBuyButtonView;
class TimeStatView;
class ValuePackContent;
class ValuePackData;

// A look into one pack.
class ValuePackView : public DialogView
{
public:
    static inline Engine::Ref<ValuePackView> instance;

    // Set by the scene.
    Engine::Label* packNameText = nullptr;
    ValuePackContent* content = nullptr;
    OfferBuyButtonView* buyButton = nullptr;
    TimeStatView* timeLeft = nullptr;

    void Show(ValuePackData& pack);
    void OnBuyClick();

    void OnCreate() override;
    void OnFrame() override;
    void Unload() override;

protected:
    using DialogView::Show;
    void OnHideEnd() override;

private:
    static constexpr float Padding = 110; // around its content

    ValuePackData* data = nullptr;
};

}
