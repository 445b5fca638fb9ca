#pragma once

#include "ui/dialogs/DialogView.h"

#include <functional>

namespace ThornwakeIsland
{

class Localize;

// Asks the player to accept the privacy policy and the terms of use. It stays until the caller of Show hides it.
class ConsentView : public DialogView
{
public:
    static inline Engine::Ref<ConsentView> instance;

    Localize *titleText = nullptr, *descriptionText = nullptr;

    // An old user has accepted earlier papers. The callback comes when these are accepted.
    static void Show(bool isOldUser, std::function<void()> callback);

    void OnYesClick();
    void OnPrivacyClick();
    void OnTermsClick();
    void OnShadeClick() override {}

    void OnCreate() override;

protected:
    using DialogView::Show;

private:
    std::function<void()> acceptCallback;
};

}
