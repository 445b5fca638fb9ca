#pragma once

#include "ui/dialogs/DialogView.h"

#include <functional>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{

// Asks before many gems are spent. The price is asked for every second, because it may fall while the player thinks.
class ConfirmationView : public DialogView
{
public:
    using Answer = std::function<void(bool yes)>;
    using ConfirmationUpdatePriceDelegate = std::function<int()>;

    static inline Engine::Ref<ConfirmationView> instance;

    Engine::Label* textDescription = nullptr;

    // Each answer comes once, and may ask the next question. A tap beside the window and 59 seconds without an answer are a no,
    // and so is a price that can't be told; going back is no answer at all. Without this dialog nobody is asked.
    static void Show(Answer callback, ConfirmationUpdatePriceDelegate updatePrice);

    void OnClickOk() { Close(true); }
    void OnClickCancel() { Close(false); }
    void OnShadeClick() override { OnClickCancel(); }

    void OnCreate() override;

protected:
    using DialogView::Show;
    void OnHideStart() override;

private:
    void Close(bool yes);
    Engine::Routine ShowPrice(ConfirmationUpdatePriceDelegate updatePrice);

    Answer callback;
};

}
