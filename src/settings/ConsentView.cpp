#include "settings/ConsentView.h"

#include "rules/settings/Addresses.h"
#include "settings/Links.h"
#include "ui/text/Localize.h"

namespace ThornwakeIsland
{

using namespace Engine;

static constexpr float ConsentHeight = 260;

static constexpr int NewUserTitle = 766, NewUserContent = 764;
static constexpr int OldUserTitle = 765, OldUserContent = 763;

void ConsentView::OnCreate()
{
    DialogView::OnCreate();
    instance = this;
}

void ConsentView::Show(bool isOldUser, std::function<void()> callback)
{
    if (!instance) return;
    instance->acceptCallback = std::move(callback);
    instance->titleText->SetText(isOldUser ? OldUserTitle : NewUserTitle);
    instance->descriptionText->SetText(isOldUser ? OldUserContent : NewUserContent);
    instance->Grow(ConsentHeight);
}

void ConsentView::OnYesClick()
{
    if (acceptCallback) acceptCallback();
}

void ConsentView::OnPrivacyClick()
{
    Links::Open(Addresses::PrivacyPolicy);
}

void ConsentView::OnTermsClick()
{
    Links::Open(Addresses::TermsOfUse);
}

}
