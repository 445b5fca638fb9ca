#pragma once

#include "ui/dialogs/DialogView.h"
#include "ui/widgets/FirstSight.h"

#include <functional>
#include <string>

namespace Engine
{
class Label;
}

namespace ThornwakeIsland
{
namespace Data
{
class Base;
}

// Asks before many gems are spent, or something else is done that players may regret. The price is worked out anew every second,
// because it may fall while the player thinks.
class ConfirmationView : public DialogView
{
public:
    using Answer = std::function<void(bool yes)>;
    using ConfirmationUpdatePriceDelegate = std::function<int()>;

    static inline Engine::Ref<ConfirmationView> instance;

    // Set by the scene.
    Engine::Label *subject = nullptr, *textDescription = nullptr;
    Engine::Node *pay = nullptr, *agree = nullptr; // both say yes: gems go, or none

    // Calls `callback` once, which may ask the next question. A tap beside the window is a no, and so are 59 seconds without
    // an answer, a price of 0, or an updatePrice that throws. After the back key `callback` isn't called, nor while there is no instance.
    // What is bought stands above the question, if it has a name.
    static void Show(Answer callback, ConfirmationUpdatePriceDelegate updatePrice, const Data::Base* what = nullptr);

    // The same for what costs nothing, with as much time as the player wants.
    static void Ask(const std::string& about, const std::string& question, Answer callback);

    void OnClickOk()
    {
        if (question.IsSeen()) Close(true);
    }
    void OnClickCancel() { Close(false); }
    void OnShadeClick() override { OnClickCancel(); }

    void OnCreate() override;

protected:
    using DialogView::Show;
    void OnHideStart() override;

private:
    void Open(Answer answer, bool costs);
    void Close(bool yes);
    Engine::Routine ShowPrice(ConfirmationUpdatePriceDelegate updatePrice);

    Answer callback;
    FirstSight question; // it may come where a price was tapped
};

}
